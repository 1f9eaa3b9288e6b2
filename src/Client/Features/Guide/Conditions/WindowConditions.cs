/*
 * Decides guide conditions that turn on the interface: windows, clicks, opened systems and a lack
 * of money. What has happened arrives as event data and is held against the condition's own
 * parameters. The window condition can also look at the live windows, and the special one asks
 * NewPlayerGuideSys.
 */
namespace Client;

/// <summary>A window shows, is closed, or has just been closed.</summary>
public sealed class NewPlayerGuideStepConditionUIWindow : NewPlayerGuideStepCondition
{
    private const int Shown = 1, Closed = 2, JustClosed = 3, ToldOfClosing = 2;

    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => CheckParam(npgtd);

    public bool CheckParam(NewPlayerGuideStepConditionData? npgtd)
    {
        // None makes no demand on the windows, so the condition holds at once.
        if (GetEnumParam<TarvoWindowEnum>(1) is var id && id == TarvoWindowEnum.None)
        {
            return true;
        }
        var windows = TarvoWindowMgr.Instance!;
        switch (GetIntParam(0))
        {
            case Shown:
                var top = windows.GetCurWindowRoot(out var isMainUi, out _, 0);
                // The main screen goes by the out flag; any other window must be open, on top and
                // of the wanted kind.
                return id == TarvoWindowEnum.luaWindow && GetStringParam(2) == "main_ui_window" ? isMainUi
                    : top is { m_open: true } && top.m_currentWindowEnum == id;
            case Closed:
                // A window that isn't found gives null and fails the pattern, so it doesn't count
                // as closed.
                return windows.GetWindowRoot(id, GetStringParam(2)) is { m_open: false };
            case JustClosed:
                // Judged from the event alone, whatever the window does by now; null data fails.
                return npgtd?.GetIntParam(0) == ToldOfClosing && npgtd.GetEnumParam<TarvoWindowEnum>(1) == id;
            default:
                return false;
        }
    }
}

/// <summary>A button was clicked.</summary>
public sealed class NewPlayerGuideStepConditionClickButton : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd)
    {
        var guide = NewPlayerGuideSys.Instance;
        if (guide.IsExecuteIDSpecial(m_ID))
        {
            // Without a special button the answer is false, so a missing name can't equal a
            // missing event text.
            return NewPlayerGuideSys.GetSpecialBtn(m_ID, 0)?.Name is { } button && button == npgtd?.GetStringParam(0);
        }
        if (npgtd?.m_type != NewPlayerGuideConditionType.ClickButton)
        {
            return CheckParam();
        }
        // "skip" with "all" takes a click in any window but the error window. Otherwise the event
        // must name the last piece of the path: "a/b/ok" matches "ok".
        return (GetStringParam(0), GetStringParam(1)) == ("skip", "all")
            ? npgtd.GetEnumParam<TarvoWindowEnum>(1) != TarvoWindowEnum.error_ui_window
            : CheckParam(npgtd, 0, 1) && npgtd.GetStringParam(0) == GetStringParam(0).Split('/')[^1];
    }
}

public sealed class NewPlayerGuideStepConditionClickGuideBG : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => IsToldOrTrue(npgtd);
}

/// <summary>A system has told of something special, by a text that only the two know.</summary>
public sealed class NewPlayerGuideStepConditionSpecial : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => NewPlayerGuideSys.Instance.CheckSpecialParam(GetStringParam(0));
}

public sealed class NewPlayerGuideStepConditionOpenSystem : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => IsToldOrTrue(npgtd, 0);
}

public sealed class NewPlayerGuideStepConditionMoneyLack : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => IsToldOrTrue(npgtd, 0);
}
