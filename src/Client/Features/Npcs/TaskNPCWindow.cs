using System.Globalization;
using tarvo_resource;

namespace Client;

/// <summary>A townsman talks, and offers what he can do for the player. The dialogue system fills it: <see cref="TaskNPCSys"/>.</summary>
public sealed class TaskNPCWindow : WindowRoot
{
    private const int CountdownConstant = 501220;

    /// <summary>The board behind the choices: its width, its height for one choice, and for each further one.</summary>
    private const int BoardWidth = 284, BoardHeight = 124, ChoiceHeight = 70;

    private readonly Dictionary<string, NPCDialogButton> dialogBtMap = [];
    private Node? m_curChoiceTrans;
    private string m_curChoiceName = "";

    /// <summary>Seconds until the choice of the running task is taken by itself; 0 for never.</summary>
    private int m_leftCoundDownTime;

    /// <summary>What closing does.</summary>
    public Action? m_onCloseClicked;

    /// <summary>A choice.</summary>
    /// <param name="name">Its words.</param>
    /// <param name="icon">Its sprite; the button's own when empty.</param>
    /// <param name="action">What it does.</param>
    /// <param name="taskId">The task that it serves; -1 for none.</param>
    public sealed record NPCDialogButton(string name, string icon, Action action, int taskId);

    /// <summary>The task that the talk was opened for; -1 for none.</summary>
    public int RunningTaskID { get; set; } = -1;

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        if (!open)
        {
            EventSys.Instance.AddEventNow(EEventType.CloseNpcClickFx);
            EventSys.Instance.AddEventNow(EEventType.CloseNPCTalk);
        }
        EventSys.Instance.AddEventNow(EEventType.UI_Msg_LockActBtn, open);
    }

    /// <summary>Makes it ready for the next talk.</summary>
    public void DisableAddtionalSection()
    {
        SetActive("reward", false);
        SetActive("btn_commit", false);
        SetActive("btn_main", false);
        RunningTaskID = -1;
        m_leftCoundDownTime = 0;
    }

    /// <summary>What the townsman says when there is nothing special.</summary>
    public void DefaultTaskInfo(string npcName, string npcChat)
    {
        SetLabel(GetTrans("task_name"), npcName);
        SetLabel(GetTrans("task_info"), npcChat);
        var described = TaskNPCSys.Instance.targetNPC?.attributeComponent.sceneTableData;
        var face = described == null ? null : TableLoader.Instance.Find<ResMonster>(described.monsterId)?.head;
        SetActive("model", !string.IsNullOrEmpty(face));
        SetSprite(GetTrans("face"), face);
        SetLabel(GetTrans("task_title"), described?.title);
        GetTrans("model")?.Get<TweenPosition>()?.Restart();
    }

    /// <summary>Offers choices, the last one on top; none hides them.</summary>
    public void SetupMultiChoices(List<NPCDialogButton>? buttons)
    {
        dialogBtMap.Clear();
        m_curChoiceTrans = null;
        var board = GetTrans("task_bg");
        SetActive(board, buttons is { Count: > 0 });
        if (GetTrans("multiChoices") is not { } choices || GetTrans("btn_task") is not { } template)
        {
            return;
        }
        choices.DestroyChildren();
        for (var i = 0; i < buttons?.Count; i++)
        {
            var button = buttons[buttons.Count - 1 - i];
            var node = template.Copy(choices);
            node.Name = "choice_" + i.ToString(CultureInfo.InvariantCulture);
            (node.LocalPosition, node.LocalScale) = (new(0, i * ChoiceHeight, 0), Vector3.One);
            node.SetActive(true);
            SetLabel(node.Find("txt"), button.name);
            if (button.icon.Length > 0)
            {
                SetSprite(node.Find("ico"), button.icon);
            }
            dialogBtMap.Add(node.Name, button);
            if (button.taskId > 0 && button.taskId == RunningTaskID)
            {
                (m_curChoiceTrans, m_curChoiceName, m_leftCoundDownTime) = (node.Find("txt"), button.name, ConstantsData.GetIntValue(CountdownConstant));
            }
        }
        if (board?.Get<Widget>() is { } back && buttons != null)
        {
            back.Size = new(BoardWidth, BoardHeight + (ChoiceHeight * (buttons.Count - 1)));
        }
    }

    public void ClearDelegate() => m_onCloseClicked = null;

    public override void HandleWidgetClick(Node obj)
    {
        if (!CheckBtnCanClick(obj))
        {
            return;
        }
        base.HandleWidgetClick(obj);
        if (obj.Name is "btn_leave" or "btn_input_block" or "btn_input_block2")
        {
            m_onCloseClicked?.Invoke();
        }
        else if (dialogBtMap.TryGetValue(obj.Name, out var choice))
        {
            choice.action();
        }
    }

    public override void HandleClickBtnClose() => m_onCloseClicked?.Invoke();

    protected override void UpdatePerSecond()
    {
        base.UpdatePerSecond();
        if (m_leftCoundDownTime <= 0)
        {
            return;
        }
        m_leftCoundDownTime--;
        SetLabel(m_curChoiceTrans, $"{m_curChoiceName}({m_leftCoundDownTime})");
        if (m_leftCoundDownTime == 0)
        {
            dialogBtMap.Values.FirstOrDefault(choice => choice.taskId == RunningTaskID)?.action();
        }
    }
}
