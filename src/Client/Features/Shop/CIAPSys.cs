namespace Client;

/// <summary>Purchases with real money.</summary>
[Pending]
[RegisterSystem(typeof(CIAPSys), isInitNeed: false)]
public sealed class CIAPSys : TCoreSystem<CIAPSys>, IInitializeable, IResetable
{
    public void Init() { }

    public void Release() { }

    public void Reset() { }

    /// <summary>Settles the currency before the system itself exists.</summary>
    public static void InitPlat(int channelId) { }

    public void CheckPayCallBack(string result) { }

    public void CheckHasLeftMoney(Action? callback) { }

    public DiamondInfo? GetDiamondInfoByID(int id) => TableLoader.Instance.Find<DiamondInfo>(id);
}
