namespace Client;

/// <summary>Offers that stand for long lose their dot when the player has looked at them, until he signs out.</summary>
[RegisterSystem(typeof(HideRedpointSystem), isInitNeed: false)]
public sealed class HideRedpointSystem : TCoreSystem<HideRedpointSystem>, IResetable
{
    private readonly HashSet<(HideRedpointSysType Group, object Entry)> m_isOpen = [];

    public void Reset() => m_isOpen.Clear();

    public bool CheckShowRedpoint(HideRedpointSysType sysName, object nodeName) => !m_isOpen.Contains((sysName, nodeName));

    public void OpenNodeName(HideRedpointSysType sysName, object nodeName)
    {
        if (m_isOpen.Add((sysName, nodeName)))
        {
            EventSys.Instance.AddEvent(Event.HideRedPointSys_ChangeColor);
        }
    }
}
