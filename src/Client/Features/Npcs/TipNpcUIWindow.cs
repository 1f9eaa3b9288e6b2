namespace Client;

/// <summary>Somebody says his line to a treasure hunter. The scripts say who.</summary>
public sealed class TipNpcUIWindow : WindowRoot
{
    private int m_npcID;
    private ResNPC? resNpc;

    protected override bool IsFullCoverage => true;

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        if (open)
        {
            var named = LuaRootSys.Instance.GetLuaSystem("XunBaoSys")?.GetLuaData("npcID");
            ShowNpc(int.TryParse(Convert.ToString(named, CultureInfo.InvariantCulture), out var id) ? id : 0);
        }
        else
        {
            EventSys.Instance.AddEventNow(Event.CloseNpcClickFx);
            GetTrans("bg2")?.Get<Tween>()?.Play();
            EventSys.Instance.AddEventNow(Event.ShowTeamInvite);
        }
        EventSys.Instance.AddEventNow(Event.UI_Msg_LockActBtn, open);
    }

    public override void Click(Node obj)
    {
        if (obj.Name is "btn_input_block" or "btn_input_block2")
        {
            CloseSelf();
            TarvoWindowMgr.Instance?.SetWindowStatus(MapMgr.Instance.GetCurrentMapUIType(), true);
        }
    }

    internal void ShowNpc(int id)
    {
        m_npcID = id;
        resNpc = TableLoader.Instance.Find<ResNPC>(m_npcID);
        var speaker = resNpc == null ? null : TableLoader.Instance.Find<ResMonster>(resNpc.monsterID);
        SetActive("card3dview", speaker != null);
        if (speaker != null && GetTrans("card3dview") is { } stage)
        {
            TalkStage.Show(this, stage, speaker);
        }
        SetLabel(GetTrans("task_name"), speaker == null ? "" : resNpc!.name);
        SetLabel(GetTrans("task_info"), speaker == null ? "" : resNpc!.chatContent);
    }
}
