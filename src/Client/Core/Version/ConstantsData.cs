namespace Client;

/// <summary>Numbers and feature switches of the tables. A missing number reads as 0, a missing switch as on.</summary>
public static class ConstantsData
{
    private static float s_rideMountDistance = -1;
    private static float s_showTargetNameDistance = -1;

    /// <summary>How far a way must be for automatic running to mount up.</summary>
    public static float NAV_RIDEMOUNT_DISTANCE => Kept(ref s_rideMountDistance, EnumConstants.Nav_RidemountDistance);

    /// <summary>Within it the name of the target shows.</summary>
    public static float NAV_SHOWTARGETNAME_DISTANCE => Kept(ref s_showTargetNameDistance, EnumConstants.Nav_ShowTargetNameDistance);

    public static float GetValue(int id)
    {
        var row = Find(id);
        if (row == null && TarvoUITools.TellsOfMissing)
        {
            Log.WarnOnce($"There is no constant {id}.");
        }
        return row?.value ?? 0;
    }

    public static float GetValue(EnumConstants id) => GetValue((int)id);

    /// <summary>Without its fraction.</summary>
    public static int GetIntValue(int id) => (int)GetValue(id);

    public static int GetIntValue(EnumConstants id) => GetIntValue((int)id);

    public static bool CheckConstantIsOn(int id) => Find(id) is not { } row || row.value == 1;

    public static bool CheckConstantIsOn(EnumConstants id) => CheckConstantIsOn((int)id);

    public static bool CheckFunctionIsOnByConstant(int id) => Find(id) is not { } row || (int)row.value == 1;

    public static bool CheckFunctionIsOn(int id) =>
        TableLoader.Instance.FindIfReadable<ResFunctionSwitch>(id) is not { } row || row.IsOpen == 1;

    public static bool CheckFunctionIsOn(EnumFunctionID id) => CheckFunctionIsOn((int)id);

    /// <summary>What stands between the items of a list in table texts.</summary>
    public static char GetSplitStrConstant() => Version.Instance.CheckIsArab() ? '\u060C' : ',';

    private static Constant? Find(int id) => TableLoader.Instance.FindIfReadable<Constant>(id);

    private static float Kept(ref float kept, EnumConstants id) => kept < 0 ? kept = GetValue(id) : kept;
}
