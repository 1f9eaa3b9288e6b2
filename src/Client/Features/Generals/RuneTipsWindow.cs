namespace Client;

/// <summary>A small window over the runes of a general, which follows them while it is open.</summary>
public abstract class RuneTipsWindow : GeneralWindow
{
    protected CCardSys.CCard? curCard;

    /// <summary>What the window was opened with.</summary>
    protected int Parameter { get; private set; }

    protected virtual int GeneralId => Parameter;

    public override void InitParams(object? parameters) => Parameter = parameters as int? ?? Parameter;

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        if (open && (curCard = Generals.GetMyCardByID(GeneralId)) != null)
        {
            OnOpened();
        }
    }

    public abstract void InitWindowDetail();

    protected virtual void OnOpened() => InitWindowDetail();

    protected override void CreateWindow()
    {
        base.CreateWindow();
        EventSys.Instance.AddHandler(EEventType.CardQuaLeap_StateChange, OnEvent);
        EventSys.Instance.AddHandler(EEventType.CardRune_ChangedCardRuneOnCard, OnEvent);
    }

    protected void OnEvent(EEventType id, object? p1, object? p2)
    {
        if (m_open && curCard != null && (id == EEventType.CardRune_BagChange || (p1 is int general && general == curCard.m_id)))
        {
            InitWindowDetail();
        }
    }
}
