/*
 * Keeps the hero's titles and rank in step with the server. Answers and pushes end in the same few
 * methods: OnTitleStatusNetCallBack records ownership, Wear moves the worn mark, and events then
 * tell the windows. The full answer in OnTitleInfoNetCallBack replaces the whole state, while the
 * pushes change single parts of it. Changes to other players' titles and ranks arrive through an
 * event and touch only their actors.
 */
namespace Client;

/// <summary>What is asked of the server about titles, and what it says.</summary>
public sealed partial class CPlayerTitleSys
{
    /// <summary>What the analytics call an activation.</summary>
    public const string Activated = "激活";

    private const int PutOn = 1, TakenOff = 2;

    public void SendTitleInfoNetReq() => WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_TITLE_DATA, new(), OnTitleInfoNetCallBack);

    public void SendActiveTitleNetReq(int id, Action<int>? cb) =>
        WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_TITLE_ACTIVE, new() { titleActiveReq = new() { id = id } }, answer =>
        {
            // An answer without this part changes nothing, and the callback is not called.
            if (answer.body?.titleActiveRsp is { } active)
            {
                // Ownership is recorded before the event and the callback, so that both find the
                // title as owned.
                OnTitleStatusNetCallBack(id, true, active.gettime);
                EventSys.Instance.AddEvent(Event.UI_Msg_TitleActive);
                cb?.Invoke(id);
            }
        });

    public void SendEquipTitleNetReq(int id, Action<int>? cb) =>
        WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_TITLE_SET, new() { titleSetReq = new() { id = id } }, _ =>
    {
        // The title that was asked for is put on, without reading the answer, and before the
        // callback runs.
        OnEquipTitleNetCallBack(id);
        cb?.Invoke(id);
    });

    public void SendUnEquipTitleNetReq(int id, Action? ac) => WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_TITLE_CANCEL, new(), _ =>
    {
        UnEquipTitle(id);
        ac?.Invoke();
    });

    /// <summary>Asks for the next rank; the server's push brings it.</summary>
    /// <param name="callbackseq">The number of a script's function to call then; 0 for none.</param>
    public void SendActiveTouXianNetReq(int callbackseq) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_TOUXIAN_ACTIVE, new() { touxianActiveReq = new() { id = m_curTouxianID + 1 } },
            _ => LuaRootSys.Instance.CallClientFunc(callbackseq));

    public void OnTitleInfoNetCallBack(SCPackage answer)
    {
        if (answer.body?.titleInfoRsp is not { } info)
        {
            return;
        }
        // The answer lists only what is owned, so the marks are cleared first; otherwise a title
        // that was lost would stay owned.
        foreach (var title in m_titleMemoryMap.Values)
        {
            title.m_isGet = false;
        }
        info.actived.ForEach(title => OnTitleStatusNetCallBack(title.id, true, title.gettime));
        Wear(info.current);
        (m_hideShowTitle, m_isOutTime, m_curTouxianID) = (info.hide == 1, info.timeout == 1, answer.body.touxianInfoRsp?.id ?? 0);
        // The checks behind the red points read ownership and the current rank, so both must be
        // stored by now.
        RefreshRedPoint();
        // The order of a list depends on which titles are owned and worn, and so has to follow the
        // changes above.
        SortTitleMap();
        EventSys.Instance.AddEvent(Event.Title_Change);
    }

    public void OnTitleStatusNetCallBack(int ID, bool isGet, int getTime)
    {
        // IDs without an entry in the title map, such as titles of another channel, are ignored.
        if (GetTitleDataByID(ID) is not { } title)
        {
            return;
        }
        (title.m_isGet, title.m_getTime) = (isGet, getTime);
        // A title that is lost can't stay worn. Taking it off also raises Title_Change; in other
        // cases the caller has to announce the change.
        if (!isGet && title.m_isEquip)
        {
            UnEquipTitle(ID);
        }
    }

    public void OnEquipTitleNetCallBack(int equipID)
    {
        Wear(equipID);
        // Putting on any title ends the notice that the last one ran out.
        m_isOutTime = false;
        EventSys.Instance.AddEvent(Event.UI_Msg_TitleSet);
        EventSys.Instance.AddEvent(Event.Title_Change);
    }

    /// <summary>Whichever title is named, none is worn afterwards.</summary>
    public void UnEquipTitle(int id)
    {
        // The named title loses its mark here, and the worn one in Wear: if 5 is named while 7 is
        // worn, neither is marked afterwards.
        GetTitleDataByID(id)?.m_isEquip = false;
        Wear(0);
        EventSys.Instance.AddEvent(Event.Title_Change);
    }

    /// <summary>A title's time is up.</summary>
    public void OnDisableLimitTimeTitle(int activeID)
    {
        // This must come before the next call, which takes the title off and sets m_curEquipedID
        // to 0, so the comparison would no longer match. The |= keeps an earlier true when some
        // other title runs out.
        m_isOutTime |= activeID == m_curEquipedID;
        OnTitleStatusNetCallBack(activeID, false, 0);
    }

    private static void HandleOtherPlayerChangeTouxian(SceneActor actor, SCAreaUpdateModelInfo update)
    {
        if (update.model is not { } model)
        {
            Log.Error("没有收到服务器下发的头衔ID");
            return;
        }
        var facts = actor.attributeComponent;
        // A negative stored ID counts as 0: -1 here and 0 from the server is no change.
        var hasNewRank = model.touxian != Math.Max(facts.touxianId, 0);
        // A hidden title is compared as 0, so hiding a shown title is a change, but switching
        // titles while hidden is not.
        if (hasNewRank || (model.title_hide == 1 ? 0 : model.title) != Math.Max(facts.titleId, 0))
        {
            // The new model is stored before the event, so that its handlers can read it.
            facts.scenePlayerData?.SetViewModelInfo(model);
            EventSys.Instance.AddEvent(Event.Touxian_Change, actor, actor.gameObject?.Active != true);
        }
        // The chat hears of new ranks only, not of a change of title.
        if (hasNewRank)
        {
            EventSys.Instance.AddEvent(Event.Touxian_Change_Chat, model.rid, (uint)model.touxian);
        }
    }

    private void Wear(int id)
    {
        // The old mark is cleared while m_curEquipedID still names the old title. With 0 or an
        // unknown ID, no title is marked afterwards.
        GetCurEquipTitle()?.m_isEquip = false;
        m_curEquipedID = id;
        GetCurEquipTitle()?.m_isEquip = true;
    }

    private void RcvTitleStatusFromSvr(SCPackage push)
    {
        if (push.body?.titleActivePush is { } won)
        {
            // One push can bring several titles; they are all recorded before the single event.
            won.title.ForEach(title => OnTitleStatusNetCallBack(title.id, true, title.gettime));
            EventSys.Instance.AddEvent(Event.UI_Msg_TitleActive);
        }
    }

    private void RcvTitleChangeFromSvr(SCPackage push)
    {
        if (push.body?.titleSetPush is { set: PutOn } worn)
        {
            OnEquipTitleNetCallBack(worn.id);
        }
        else if (push.body?.titleSetPush is { set: TakenOff } gone)
        {
            // A mismatch is only logged; the worn title comes off all the same.
            if (gone.id != m_curEquipedID)
            {
                Log.Info("RcvTitleChangeFromSvr titleID is Wrong");
            }
            UnEquipTitle(gone.id);
        }
    }

    private void HandleTouxianInfoPush(SCPackage push)
    {
        if (push.body?.touxianInfoRsp is not { } rank)
        {
            return;
        }
        // The rank is stored first, because the window, the event's handlers and GetCurTouxian
        // below depend on it.
        m_curTouxianID = rank.id;
        BaseUI.OpenWindow(TarvoWindowEnum.touxian_upgrade_ui_window, name: "touxian_upgrade_ui_window");
        if (ActorManager.Instance.GetHeroActor() is { } hero)
        {
            EventSys.Instance.AddEvent(Event.Touxian_Change, hero, null);
        }
        // A rank without a row in the table is not reported to the analytics.
        if (GetCurTouxian() is { m_resData.name: var name })
        {
            DataEyeSys.Instance.SendCustomEvent(Activated + name);
            DataEyeSys.Instance.SendTarvoEventData("头衔", Activated + name);
        }
    }
}
