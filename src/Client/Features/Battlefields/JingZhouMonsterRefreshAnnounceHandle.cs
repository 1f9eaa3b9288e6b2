namespace Client;

/// <summary>Announces the monsters of a battlefield as they come. The third parameter of a row is the kind of battle.</summary>
public sealed class JingZhouMonsterRefreshAnnounceHandle : TBaseConditionTriggerHandle<JingZhouMonsterRefreshAnnounceHandle>
{
    public override void EventHandler(EEventType eventType, object? param1, object? param2)
    {
        var battles = JingZhouBattleSys.Instance;
        if (!battles.IsInBattle())
        {
            return;
        }
        base.EventHandler(eventType, param1, param2);
        if (State is { } state && Maps.CurrentMapType == enPworldMapType.enPworldMapType_Jingzhou)
        {
            React(null, state.m_pass, state.m_batch, (int)battles.GetCurJingZhouType());
        }
    }
}
