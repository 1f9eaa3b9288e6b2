/*
 * Keeps a rune window in step with one general. Opened finds curCard through GeneralId and draws
 * only if he is found, and the events registered in CreateWindow lead back to InitWindowDetail
 * when they name the same general. A subclass whose parameter is not a general's ID overrides
 * GeneralId.
 */
namespace Client;

/// <summary>A small window over the runes of a general, which follows them while it is open.</summary>
public abstract class RuneTipsWindow : GeneralWindow
{
    protected CCardSys.CCard? curCard;

    /// <summary>What the window was opened with.</summary>
    protected int Parameter { get; private set; }

    protected virtual int GeneralId => Parameter;

    /// <summary>
    /// Anything but an int, null included, leaves the earlier value standing.
    /// </summary>
    public override void InitParams(object? parameters) => Parameter = parameters as int? ?? Parameter;

    protected override void Opened(int state)
    {
        if ((curCard = Generals.GetMyCardByID(GeneralId)) != null)
        {
            OnOpened();
        }
    }

    public abstract void InitWindowDetail();

    protected virtual void OnOpened() => InitWindowDetail();

    protected override void CreateWindow()
    {
        base.CreateWindow();
        EventSys.Instance.AddHandler(Event.CardQuaLeap_StateChange, OnGeneralChanged);
        EventSys.Instance.AddHandler(Event.CardRune_ChangedCardRuneOnCard, OnGeneralChanged);
    }

    protected void OnGeneralChanged(int general)
    {
        if (general == curCard?.m_id)
        {
            OnRunesChanged();
        }
    }

    protected void OnRunesChanged()
    {
        // The handlers are registered at creation, not at opening, so events also arrive while the
        // window is closed.
        if (m_open && curCard != null)
        {
            InitWindowDetail();
        }
    }
}
