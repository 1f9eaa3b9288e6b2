namespace Client;

/// <summary>Asks for its carrier to rise with a share of his health.</summary>
public sealed class BuffResurrect(ResBuff row) : BaseBuff(row)
{
    public override void Execute()
    {
        Subject.SendActorComponentEvent(new ActorResurrectEvent(Misc(1), true));
        EventSys.Instance.AddEventNow(Event.UI_Msg_UpdatePlayerHP, Subject.m_SerialID, Attributes.HPRatio);
    }
}
