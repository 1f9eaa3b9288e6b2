namespace Client;

/// <summary>The player's marriage, or how to come by one.</summary>
public sealed class HandleMarryUIWindow : CoupleWindow
{
    /// <summary>For the married, and for the others.</summary>
    private Node? m_yihunRoot, m_weihunRoot;

    protected override void Opened(int state)
    {
        const int LevelText = 2650086, TeamText = 2650087, RingText = 2650088;
        m_marriage = MarriageSys.Instance.GetCurMarriage();
        SetActive(m_weihunRoot, m_marriage == null);
        SetActive(m_yihunRoot, m_marriage != null);
        if (m_marriage != null)
        {
            ShowCouple(m_yihunRoot, m_marriage);
            SetActive("btn_paraded", m_marriage.CanParade());
            return;
        }
        SetLabel(GetTrans(m_weihunRoot, "label1"), TextData.GetText(LevelText, $"{MarriageSys.Instance.MarryOpenLevel}"));
        SetLabel(GetTrans(m_weihunRoot, "label2"), TextData.GetText(TeamText));
        SetLabel(GetTrans(m_weihunRoot, "label3"), TextData.GetText(RingText));
    }

    public override void Click(Node obj)
    {
        const int FoundText = 2650048, GoAloneText = 2650047;
        switch (obj.Name)
        {
            case "btn_paraded":
            case "btn_go" when TeamSys.Instance.TeamInfo != null:
                GoToMatchmaker();
                break;
            case "btn_go":
                (HandleErrorWindow.m_yesTextID, HandleErrorWindow.m_noTextID) = (FoundText, GoAloneText);
                HandleErrorWindow.Ask(TextData.GetText(EnumText.ET_PairNeeded), FoundTeam, GoToMatchmaker);
                break;
        }
    }

    protected override void PreCreateWindow() => RegisterModule(ModuleType.CommonBackgroundModule, "StepTab");

    protected override void CreateWindow()
    {
        base.CreateWindow();
        (m_yihunRoot, m_weihunRoot) = (GetTrans("yihun"), GetTrans("weihun"));
    }

    private static void FoundTeam() =>
        TeamSys.Instance.CreateTeamByTeamID(new() { type = MarriageSys.MarryTeamType, index = 1 }, true,
            static () => OpenWindow(TarvoWindowEnum.newteam_invite_ui_window));

    private void GoToMatchmaker()
    {
        CloseSelf();
        AddNavTarget(TableLoader.Instance.Find<ResNPC>(MarriageSys.YueLaoNpcID)?.name ?? "");
        MapMgr.Instance.GoToNpc(MarriageSys.YueLaoNpcID);
    }
}
