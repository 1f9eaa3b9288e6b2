namespace Client;

/// <summary>Sends the hero down the zip line of the item's state.</summary>
public sealed class ZiplineTrigger : InstantTrigger
{
    protected override void Act()
    {
        if (Hero is { } hero)
        {
            (ZiplineEvent.Default.pass, ZiplineEvent.Default.batch) = (reqMapItem.m_pass, reqMapItem.m_batch);
            hero.SendStateEvent(ZiplineEvent.Default);
            Events.AddEventNow(Event.UI_Msg_HideOrShowPlayUI, true);
        }
    }
}
