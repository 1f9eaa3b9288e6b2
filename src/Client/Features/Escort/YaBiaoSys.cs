namespace Client;

/// <summary>Escorts for the guild.</summary>
[Pending]
[RegisterSystem(typeof(YaBiaoSys), isInitNeed: false)]
public sealed class YaBiaoSys : TCoreSystem<YaBiaoSys>
{
    public void GetGuildEscortInfo(Action? callback) { }

    public void ShowYaBiaoMainWindow() => BaseUI.ShowNotOpenYet();

    /// <summary>The hero runs after a car.</summary>
    public bool IsFllowing => false;

    public SCGuildEscortInfo? GuildEscortInfo => null;

    public void AutoFollowCar() { }

    public int GetMyCarQuality() => 0;

    public static int YaBiaoTaskID { get; private set; } = 40000004;

    /// <summary>The guild's cart is on its way.</summary>
    public bool IsBeging { get; set; }

    public bool CheckTaskComp() => false;

    public string GetTaskTitle(string title) => title;
}
