namespace Client;

/// <summary>What a new realm opens. It is handed the realm.</summary>
public sealed class LimitBreakUnlockFuncWindow : WindowRoot
{
    private int m_stage;

    public override void InitParams(object? parameters) => m_stage = parameters as int? ?? m_stage;

    protected override void Opened(int state)
    {
        if (LimitBreakSys.Instance.GetBreakStateCfgByState(m_stage) is { } realm)
        {
            InitWindowDetail(realm);
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "btn")
        {
            CloseSelf();
        }
    }

    private void InitWindowDetail(ResBreakState realm)
    {
        var shown = GetTrans(realm.function.Count switch { 1 => "reward_1", 2 => "reward_2", _ => "reward_3" })!;
        SetLabel(GetTrans("jingjie", "label"), realm.stateName);
        SetSprite(GetTrans("jingjie", "ico"), realm.stateIcon);
        foreach (var group in shown.Parent!.Children)
        {
            group.SetActive(group == shown);
        }
        for (var i = 0; i < shown.ChildCount; i++)
        {
            var card = shown.Find($"reward{i + 1}");
            SetActive(card, i < realm.function.Count);
            if (i < realm.function.Count)
            {
                SetLabel(GetTrans(card, "label"), realm.function[i].title);
                SetSprite(GetTrans(card, "ico"), realm.function[i].icon);
            }
        }
    }
}
