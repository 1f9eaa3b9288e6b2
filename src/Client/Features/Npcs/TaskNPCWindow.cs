using Task = tarvo_resource.Task;

namespace Client;

/// <summary>
/// A townsman talks, and offers what he can do for the player: a column of choices, or one task to take or to hand in. The dialogue system
/// fills it: <see cref="TaskNPCSys"/>. For a player whose tasks run by themselves it takes the next step after a countdown.
/// </summary>
public sealed partial class TaskNPCWindow : WindowRoot
{
    private const int None = -1;

    /// <summary>The board behind the choices: its width, its height for one choice, and for each further one.</summary>
    private const int BoardWidth = 284, BoardHeight = 124, ChoiceHeight = 70, MostHeight = 348;

    private readonly Dictionary<string, NPCDialogButton> dialogBtMap = [];

    /// <summary>When choices last came or went.</summary>
    private double m_choicesTime = double.MinValue;

    private Node? m_curChoiceTrans;
    private string m_curChoiceName = "";

    /// <summary>What closing does, and taking the reward.</summary>
    public Action? m_onCloseClicked, m_onReceiveRewardClicked;

    /// <summary>A choice.</summary>
    /// <param name="name">Its words.</param>
    /// <param name="icon">Its sprite; the button's own when empty.</param>
    /// <param name="action">What it does.</param>
    /// <param name="taskId">The task that it serves; -1 for none.</param>
    public sealed record NPCDialogButton(string name, string icon, Action action, int taskId);

    /// <summary>The choice that the countdown would take, or else one that serves a task, comes before closing the talk.</summary>
    protected internal override string[] GoOnButtons =>
    [
        .. dialogBtMap.Where(choice => choice.Value.taskId > 0).OrderByDescending(choice => choice.Value.taskId == RunningTaskID).Select(choice => choice.Key),
        "btn_commit", "btn_main", "btn_input_block",
    ];

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        if (!open)
        {
            EventSys.Instance.AddEventNow(Event.CloseNpcClickFx);
            GetTrans("bg2")?.Get<Tween>()?.Play();
            EventSys.Instance.AddEventNow(Event.CloseNPCTalk);
        }
        m_leftCoundDownTime = ConstantsData.GetIntValue(EnumConstants.EC_TalkCountdown);
        EventSys.Instance.AddEventNow(Event.UI_Msg_LockActBtn, open);
    }

    /// <summary>Makes it ready for the next talk.</summary>
    public void DisableAddtionalSection()
    {
        SetActive("reward", false);
        SetActive("btn_commit", false);
        curRewardList = null;
        (m_leftCoundDownTime, m_countDownTrans) = (0, null);
        m_runningTaskID = m_acceptTaskID = m_commitTaskID = None;
    }

    /// <summary>The part with the townsman and his words.</summary>
    public void ShowTaskWindow()
    {
        SetActive("animation_ui_root1", true);
        SetActive("task_complete_parent_new", false);
        if (TaskNPCSys.Instance.targetNPC != null)
        {
            SetModel();
        }
    }

    /// <summary>The part that shows what was earned.</summary>
    public void ShowRewardWindow()
    {
        SetActive("animation_ui_root1", false);
        SetActive("task_complete_parent_new", true);
    }

    public bool IsShowTaskWindow() => GetTrans("animation_ui_root1") is { Active: true };

    public void EnableTaskRewardSection() => SetActive("reward", true);

    public void TurnOnMainBtn() => SetActive("btn_main", true);

    public void TurnOffMainBtn() => SetActive("btn_main", false);

    /// <summary>What the townsman says when there is nothing special.</summary>
    public void DefaultTaskInfo(string npcName, string npcChat)
    {
        ShowTaskWindow();
        Say(npcName, npcChat);
        SetActive("reward", false);
        TurnOffMainBtn();
    }

    /// <summary>The townsman comes in from the side.</summary>
    public void SetModel()
    {
        InitNPCMonster();
        GetTrans("model")?.Get<TweenPosition>()?.Restart();
    }

    /// <summary>Offers choices, the last one on top; none hides them.</summary>
    public void SetupMultiChoices(List<NPCDialogButton>? buttons)
    {
        m_choicesTime = dialogBtMap.Count > 0 || buttons is { Count: > 0 } ? Clock.RealTime : m_choicesTime;
        dialogBtMap.Clear();
        m_curChoiceTrans = null;
        var board = GetTrans("task_bg");
        SetActive(board, buttons is { Count: > 0 });
        if (GetTrans("multiChoices") is not { } choices || GetTrans("btn_task") is not { } template)
        {
            return;
        }
        choices.DestroyChildren();
        if (buttons is not { Count: > 0 and var count })
        {
            return;
        }
        // Many move closer together, so that the first stays on the screen.
        var height = Math.Min(ChoiceHeight * (count - 1), MostHeight);
        for (var i = 0; i < count; i++)
        {
            var button = buttons[count - 1 - i];
            var node = template.Copy(choices);
            node.Name = "choice_" + i.ToString(CultureInfo.InvariantCulture);
            (node.LocalPosition, node.LocalScale) = (new(0, i * height / Math.Max(count - 1, 1), 0), Vector3.One);
            node.SetActive(true);
            SetLabel(node.Find("txt"), button.name);
            if (button.icon.Length > 0)
            {
                SetSprite(node.Find("ico"), button.icon);
            }
            dialogBtMap.Add(node.Name, button);
            if (button.taskId == RunningTaskID)
            {
                (m_curChoiceTrans, m_curChoiceName) = (node.Find("txt"), button.name);
            }
        }
        if (board?.Get<Widget>() is { } back)
        {
            back.Size = new(BoardWidth, BoardHeight + height);
        }
        if (RunningTaskID > 0)
        {
            m_leftCoundDownTime = ConstantsData.GetIntValue(EnumConstants.EC_TalkCountdown);
        }
    }

    public void ClearDelegate() => m_onCloseClicked = m_onReceiveRewardClicked = null;

    public void OnCloseClicked() => m_onCloseClicked?.Invoke();

    public void OnReceiveRewardClicked() => m_onReceiveRewardClicked?.Invoke();

    public override void Click(Node obj)
    {
        TaskSys.Instance.m_isInAutoTask = autoTask;
        switch (obj.Name)
        {
            case "btn_main":
                GameAnalyzeSys.Instance.AddDataPacket(TakenPacket);
                OnMainLineTaskClicked();
                break;
            case "btn_commit":
                GameAnalyzeSys.Instance.AddDataPacket(HandedInPacket);
                OnCommitClicked();
                break;
            case "btn_ok" or "btn_input_block_reward":
                OnReceiveRewardClicked();
                break;
            case "bg2" when dialogBtMap.TryGetValue(GoOnButtons[0], out var awaited):
                awaited.action();
                break;
            case "btn_input_block" or "bg2" when LateClick.IsHere
                || (Clock.RealTime < m_choicesTime + LateClick.SecondsToSee && !Input.WentDown(Key.Escape)):
                // The click was meant for what has just gone: a page, a card, a choice that was taken by itself. Escape always means to leave.
                break;
            case "btn_leave" or "btn_input_block" or "btn_input_block2" or "bg2":
                OnCloseClicked();
                break;
            default:
                HandleChoiceClick(obj);
                break;
        }
    }

    public void HandleChoiceClick(Node obj)
    {
        if (dialogBtMap.TryGetValue(obj.Name, out var choice))
        {
            choice.action();
        }
    }

    public override void HandleClickBtnClose() => OnCloseClicked();

    /// <summary>Shows who talks, as a whole figure.</summary>
    private void InitNPCMonster()
    {
        var described = TaskNPCSys.Instance.targetNPC?.attributeComponent.sceneTableData;
        SetLabel(GetTrans("task_title"), described?.title);
        if (described is not { monsterId: >= 1 } || GetTrans("card3dview") is not { } node)
        {
            return;
        }
        var (view, picture, turntable) = (Card3DView.AddTo(node), GetTrans(node, "cardTexture"), GetTrans(node, "cardpersonRoot"));
        if (described.m_sceneNPC?.ID == GuildSys.Instance.MountNPCId && GuildLordMap.Instance.GetGuildLoardMount() is { } mount)
        {
            view.InitTalkMount(mount, this, picture, turntable);
        }
        else
        {
            view.InitTalk(described.monsterId, this, picture, turntable);
        }
        if (TableLoader.Instance.Find<ResMonster>(described.monsterId) is { } row)
        {
            TalkStage.Pose(view, row);
        }
    }

    private void Say(string name, string words)
    {
        SetLabel(GetTrans("task_name"), "[f5f5f5]" + name);
        SetLabel(GetTrans("task_info"), words);
    }
}
