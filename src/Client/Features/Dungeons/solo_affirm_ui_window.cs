namespace Client;

/// <summary>Asks before a dungeon. It is handed a task, whose first parameter names the dungeon, or the dungeon's row.</summary>
public sealed class solo_affirm_ui_window : WindowRoot
{
    private const int CountingText = 2900000, EnterText = 2900001;

    private Task? m_currentTask;
    private float m_timer;

    /// <summary>Not with the space bar: whoever still rolls would go in unasked.</summary>
    protected internal override string[] GoOnButtons => Input.WentDown(Key.Space) ? [] : ["btn1"];

    public override void InitParams(object? parameters) =>
        m_currentTask = parameters is map row ? new() { param_1 = row.ID } : parameters as Task ?? m_currentTask;

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        UnRegisterUpdate(CountDown);
        if (!open || TableLoader.Instance.Find<map>(m_currentTask?.param_1 ?? 0) is not { } dungeon)
        {
            return;
        }
        SetLabel(GetTrans("title"), "[b]" + dungeon.name);
        SetLabel(GetTrans("introduce", "label"), dungeon.describe);
        SetLabel(GetTrans("hint", "label"), dungeon.tips);
        SetLabel(GetTrans("btn1", "label"), TextData.GetText(EnterText));
        SetActive("stamina", dungeon.consume > 0);
        ShowCost(GetTrans("stamina"), ItemIds.Stamina, dungeon.consume);
        for (var i = 0; i < 3; i++)
        {
            SetActive("goal" + i, i < dungeon.condition.Count);
            SetLabel(GetTrans("goal" + i, "label"), dungeon.condition.ElementAtOrDefault(i)?.information ?? "");
            SetSprite(GetTrans("goal" + i, "mark"), "star_empty");
        }
        AskStars(dungeon);
        if ((m_timer = dungeon.autoEntryTime) != 0)
        {
            RegisterUpdate(CountDown);
        }
        AudioSys.Instance.PlayEffect("UI/UI_map");
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "btn1")
        {
            EnterRepeatAndOncePass();
        }
    }

    /// <summary>Lights the stars that the hero has already won.</summary>
    private void AskStars(map dungeon) => CFuBenSys.AskRecord(record =>
    {
        if (!m_open || m_currentTask?.param_1 != dungeon.ID)
        {
            return;
        }
        var won = record.pworld.SelectMany(chapter => chapter.maps).FirstOrDefault(known => known.mapID == dungeon.ID)?.star ?? [];
        for (var i = 0; i < dungeon.condition.Count; i++)
        {
            SetSprite(GetTrans("goal" + i, "mark"), won.Exists(star => star.typeID == dungeon.condition[i].ID) ? "star" : "star_empty");
        }
    });

    private void CountDown()
    {
        if (m_timer <= 0)
        {
            EnterRepeatAndOncePass();
            return;
        }
        SetLabel(GetTrans("btn1", "label"), TextData.GetText(CountingText, ((int)m_timer).ToString()));
        m_timer -= Clock.Delta;
    }

    private void EnterRepeatAndOncePass()
    {
        UnRegisterUpdate(CountDown);
        if (m_currentTask != null)
        {
            WrapSys.EnterRepeatAndOncePass(m_currentTask);
        }
    }
}
