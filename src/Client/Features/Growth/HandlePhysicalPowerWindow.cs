namespace Client;

/// <summary>Explains a currency of the top bar while it is held. A state that is none of the fixed ones is an item's id.</summary>
public sealed class HandlePhysicalPowerWindow : WindowRoot
{
    private const int Diamonds = 0, Gold = 1, Stamina = 2, SnatchStamina = 3, BoundDiamonds = 4;

    private Node? m_physicalPowerLabel;
    private int m_currentState;

    public override void InitWindow(bool open, int state)
    {
        InitCamera(open, false);
        base.InitWindow(open, state);
        if (!open)
        {
            UnRegisterPerSecondUpdate(ShowStamina);
            return;
        }
        m_currentState = state;
        ShowChild(GetTrans("topLeft"), [state switch
        {
            Diamonds => "diamondDialog",
            Gold => "goldDialog",
            Stamina => "physicPowerDialog",
            SnatchStamina => "physicPowerSnatchDialog",
            BoundDiamonds => "lockDialog",
            _ => "ornamentItemDialog",
        }], true);
        var bag = PackSys.Instance;
        switch (state)
        {
            case Diamonds:
                SetLabel(GetTrans("diamondTips"), bag.GetActDiamond());
                break;
            case Gold:
                SetLabel(GetTrans("goldTips"), bag.GetMoney());
                break;
            case BoundDiamonds:
                SetLabel(GetTrans("lockTips"), bag.GetDiamond());
                break;
            case Stamina:
                ShowStamina();
                RegisterPerSecondUpdate(ShowStamina);
                break;
            case not SnatchStamina:
                if (TableLoader.Instance.Find<ResItem>(state) is { } row)
                {
                    SetSprite(GetTrans("ornamentItemDialog", "ico"), row.icon);
                    SetLabel(GetTrans("ornamentItemDialog", "about"), $"{row.name}. {row.describe}");
                }
                SetLabel(GetTrans("ornamentItemTips"), GetShowNumber(bag.GetSPItemCountByID(state), 100000));
                break;
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_physicalPowerLabel = GetTrans("physicPowerDialog", "tipsMessage");
    }

    private void ShowStamina()
    {
        const int Interval = 400206;
        if (m_currentState != Stamina)
        {
            return;
        }
        var power = PhysicalPower.Instance;
        var text = $"{TextData.GetText(EnumText.ET_CurrentTime)}{TimerSys.Instance.GetCurrentTimeStr()}\n"
            + $"{TextData.GetText(EnumText.ET_ByPhysicalTime)}{power.getbyTime()}/{power.getMaxByTime()}\n";
        SetLabel(m_physicalPowerLabel, power.getPhysical() >= power.getMaxPhysicalNum()
            ? text + TextData.GetText(EnumText.ET_FullPower)
            : text + $"{TextData.GetText(EnumText.ET_NextPhysical)}{power.getNextTime()}\n{TextData.GetText(EnumText.ET_RecoverPower)}{power.getFullTime()}\n"
                + TextData.GetText(EnumText.ET_RecoverSpace) + TextData.GetText(Interval));
    }
}
