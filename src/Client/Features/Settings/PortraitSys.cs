namespace Client;

/// <summary>Portraits, and which notices the player wants.</summary>
[Pending]
[RegisterSystem(typeof(PortraitSys), isInitNeed: false)]
public sealed class PortraitSys : TCoreSystem<PortraitSys>
{
    public void ResetPushData() { }

    public void ShowPortraitSettingWindow(bool open) { }
}
