namespace Client;

/// <summary>Announcements that open by themselves.</summary>
[Pending]
[RegisterSystem(typeof(ActivityPopSys), isInitNeed: false)]
public sealed class ActivityPopSys : TCoreSystem<ActivityPopSys>
{
    public void OpenUpdateSwitch() { }
}
