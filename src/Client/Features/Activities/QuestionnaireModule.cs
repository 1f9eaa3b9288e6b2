namespace Client;

/// <summary>The icon of a survey; it shows while the server has announced one.</summary>
public sealed class QuestionnaireModule : ModuleRoot
{
    public static void OnQuestionClick()
    {
        CAccMgr.Instance.m_hasClickQuest = true;
        EventSys.Instance.AddEvent(Event.HideRedPointSys_ChangeColor);
        OpenWindow(TarvoWindowEnum.wangye_ui_window, 1);
        if (CAccMgr.Instance.m_questInfo is { } survey)
        {
            WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_STEP_LOG, new() { LogicStepLogReq = new() { type = 1, @params = { survey.aid } } }, null);
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "ico_questionnaire")
        {
            SetActive(GetTrans("redPoint"), false);
            OnQuestionClick();
        }
    }

    protected override void CreateModule()
    {
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_QUESTIONNAIRE_URL_NOTIFY, HandleQuestionnaire);
        EventSys.Instance.AddEvent(Event.RefreshTopModule);
    }

    protected override void InitModule(bool isOpen, int state)
    {
        Node.SetActive(CAccMgr.Instance.m_questInfo is { url.Length: > 0 });
        SetActive(GetTrans("redPoint"), !CAccMgr.Instance.m_hasClickQuest);
    }

    private void HandleQuestionnaire(SCPackage push)
    {
        CAccMgr.Instance.m_questInfo = push.body?.questionnaireURLNotify;
        InitModule(true, 0);
        EventSys.Instance.AddEvent(Event.RefreshTopModule);
        EventSys.Instance.AddEvent(Event.OnQuestionnaireOpen);
    }
}
