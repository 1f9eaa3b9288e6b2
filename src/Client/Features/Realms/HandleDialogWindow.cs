namespace Client;

/// <summary>The card of someone who can be challenged. It is handed a <see cref="DialogData"/>.</summary>
public sealed class HandleDialogWindow : WindowRoot
{
    private DialogData? m_DialogData;
    private Node? m_player3DView, m_rolename, m_content, m_btn, m_recommendScore;

    public override void InitParams(object? parameters) => m_DialogData = parameters as DialogData ?? m_DialogData;

    protected override void Opened(int state)
    {
        const int PowerText = 6220031;
        if (m_DialogData is { } card)
        {
            SetLabel(m_rolename, card.name);
            SetLabel(m_content, card.content);
            SetLabel(m_btn, card.btnstr);
            SetLabel(m_recommendScore,
                (card.score < CombatSys.Instance.GetNetCombatValue() ? "[19d42b]" : "[f51414]") + TextData.GetText(PowerText, $"{card.score}"));
            InitPlayerModel(card);
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "btn_challenge")
        {
            m_DialogData?.OnBtnClick?.Invoke();
        }
        if (obj.Name is "btn_challenge" or "btn_main")
        {
            CloseSelf();
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        (m_player3DView, m_rolename) = (GetTrans("player3dview"), GetTrans("rolename"));
        (m_content, m_btn, m_recommendScore) = (GetTrans("content"), GetTrans("btn_main"), GetTrans("recommendScore"));
    }

    private void InitPlayerModel(DialogData card)
    {
        var (view, isWoman) = (m_player3DView!.GetOrAdd<Player3DView>(), CAccMgr.Instance.Sex == Sex.Female);
        (view.m_playerLocalPos, view.m_localEuler, view.m_isAddWeaponAnim) = (new(0, isWoman ? -1.11f : -0.9f, 0), new(0, -8.9f, 0), false);
        InitPlayerModel(
            card.weaponID, card.avatarID, m_player3DView, RessStorgeType.RST_Never, EquipSys.Instance.GetSelfEquipSuitBuffItem(null), false, 0,
            isWoman ? 1.6f : 1.5f,
            EquipSys.Instance.GetEquipedMainWeaponStar());
    }
}
