namespace Client;

public static partial class WrapSys
{
    public static int YiyuanhunLevel => SmeltSys.Instance.YiyuanhunLevel;

    public static int LiangyihunLevel => SmeltSys.Instance.LiangyihunLevel;

    public static int SancaihunLevel => SmeltSys.Instance.SancaihunLevel;

    public static int SixianghunLevel => SmeltSys.Instance.SixianghunLevel;

    public static ResSmeltUpgrade? SmeltSys_GetSmeltUpgradeData(int type, int level) => SmeltSys.Instance.GetSmeltUpgradeData(type, level);

    public static void SmeltSys_ReqLianqi(int lianqiType, Action? cb) => SmeltSys.Instance.ReqLianqi(lianqiType, cb);

    public static bool SmeltSys_CheckLianqiRedPoint(int type, int level) => SmeltSys.Instance.CheckLianqiRedPoint(type, level);
}
