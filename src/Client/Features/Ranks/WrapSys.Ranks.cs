namespace Client;

public static partial class WrapSys
{
    public static void RankSys_OpenRankWindow(int ty) => RankSys.Instance.OpenRankWindow((RankEnum)ty);

    public static void RankSys_OpenNewzoneRankWindow(int ty) => RankSys.Instance.OpenNewzoneRankWindow((RankEnum)ty);

    public static void GetRankListForLua(int type, LuaFunction? func) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_RANK_SHOWINFO, RankSys.FirstPageOf(type), reply => func?.Call(reply));
}
