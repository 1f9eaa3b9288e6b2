using Engine;
using tarvo_resource;

namespace Client.Tests;

public sealed class GuideTests(ClientFixture client) : TownTests(client)
{
    private static NewPlayerGuideSys Guide => NewPlayerGuideSys.Instance;

    private static int Level => CAccMgr.Instance.Level;

    /// <summary>The guides of the town, each with the level that it is for.</summary>
    public static IEnumerable<TheoryDataRow<int, int>> InTown => [new(10, 1), new(13, 2), new(24, 3), new(14, 5), new(57, 7), new(17, 8), new(16, 10), new(69, 16), new(18, 19), new(19, 26), new(20, 33)];

    public override void Dispose()
    {
        LogUIMgr.IsAutoTest = true;
        base.Dispose();
    }

    /// <summary>Whatever the veil or the finger asks for is pressed as a player would, until the guide is over.</summary>
    [Theory]
    [MemberData(nameof(InTown))]
    public void A_guide_is_played_to_its_end_by_clicks(int module, int level)
    {
        EnterTaught(module, level);
        Until(() => Guide.GetCurModule() == module && Guide.IsExecutingGuide(), 60, $"guide {module} begins");
        List<int> shown = [];
        while (Guide.GetCurModule() == module)
        {
            Until(() => Guide.GetCurModule() != module || Guide.IsExecutingGuide(), 40, $"the next step after {string.Join(", ", shown)}");
            if (Guide.GetCurGuide() is not { m_step: { } step } entry)
            {
                break;
            }
            shown.Add(step.m_ID);
            _client.Frames(30, 0.05);
            PressWhatIsAsked(step);
            Until(() => Guide.GetCurGuide() != entry || !step.m_isExec, 20, $"step {step.m_ID} ends");
            Assert.True(step.m_isEnd, $"step {step.m_ID} was given up");
        }
        Assert.Equal(TableLoader.Instance.All<ResGuide>().Count(row => row.ID.ModuleID == module), shown.Count);
        Assert.False(WindowRoot.CheckNeedClickBtn());
        Assert.False(TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.guide_ui_window));
    }

    /// <summary>A hero for whom only one guide is left.</summary>
    private void EnterTaught(int module, int level)
    {
        Enter("new");
        Gm($"level {level}");
        var others = TableLoader.Instance.All<ResGuide>().Select(row => row.ID.ModuleID).Distinct().Where(other => other != module);
        CClientStore.Instance.CSClientSet(2, string.Concat(others.Select(other => $"{other},0,")));
        _client.Frames(10);
        SignOut();
        LogUIMgr.IsAutoTest = false;
        EnterAgain("new");
        Until(() => IsInTown);
    }

    private void PressWhatIsAsked(NewPlayerGuideStep step)
    {
        var path = step.m_uiName == "" ? "newplayerguidemaskbtn" : step.m_uiName;
        // The teacher is hurried first.
        while (step.m_uiName == "" && step is { m_isEnd: false })
        {
            Press(path);
            _client.Frames(10, 0.05);
        }
        if (step.m_uiName != "")
        {
            Press(path);
        }
    }
}
