namespace Client;

public static partial class WrapSys
{
    public static bool LimitBreakSys_CheckBreakAwardCanGet() => LimitBreakSys.Instance.CheckBreakAwardCanGet();

    public static LimitBreakSys.LimitBreakData? LimitBreakSys_GetLBData() => LimitBreakSys.Instance.GetLBData();

    public static int LimitBreakSys_GetNextBreakOpenLevel() => LimitBreakSys.Instance.GetNextBreakOpenLevel();

    public static int LimitBreakSys_GetStageContainPhaseNum(int stage) => LimitBreakSys.Instance.GetStageContainPhaseNum(stage);
}
