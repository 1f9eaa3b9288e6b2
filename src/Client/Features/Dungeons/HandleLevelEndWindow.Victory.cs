/*
 * Reveals a victory step by step. ShowVictory clears what an earlier showing left and starts
 * RevealVictory, which brings the conditions, counts up gold and experience, then allows leaving
 * and fills the item slots. ShowGains draws each step of the count from the level and experience
 * saved before the fight, so these must be stored beforehand. Once m_canCountdown is set, the
 * window's update per second counts down and leaves.
 */
namespace Client;

public sealed partial class HandleLevelEndWindow
{
    private const int GoldForExperience = 800765, Stars = 3;

    private bool m_canCountdown;
    private int m_countdownTime;

    public void ShowVictory(SCPworldFinishRsp answer)
    {
        EventSys.Instance.AddEventNow(Event.LevelComplete);
        (m_windowType, m_levelScore) = (LevelEndWindowType.victory_window,
            CalculateScore(GameActorManager.ThisInstance.GetHero()?.attributeComponent.HPRatio ?? 0, 0));
        SetActive("victory_window", true);
        SetActive("money", false);
        SetActive("Exit_btn", false);
        // A restart request may have left the buttons grey.
        FreeButtons();
        var (slots, earned) = (GetTrans("victory_window", "item")!, answer.starCond.Count(star => star.curr == 1));
        for (var i = 0; i < slots.ChildCount; i++)
        {
            ShowSlot(slots, i, null);
        }
        for (var i = 1; i <= Stars; i++)
        {
            // Stars fill from the left by number, not by condition: results of 1, 0, 1 light the
            // first two, while each goal's mark below shows its own result.
            SetSprite(GetTrans("stars", "star" + i), i <= earned ? "star" : "star_empty");
            SetActive("goal" + i, false);
        }
        // Started under its name, because Opened and Closed stop it by that name.
        StartRoutine(RevealVictory(answer, slots), nameof(RevealVictory));
    }

    private IEnumerator RevealVictory(SCPworldFinishRsp answer, Node slots)
    {
        const float CountUp = 0.5f;
        var conditions = CFuBenSys.Instance.getLevelDataById(answer.mapID)?.m_levelCondition ?? [];
        yield return Engine.Wait.Seconds(0.6f);
        // Pairs end with the shorter list and stop at three, as there are only three goal rows.
        foreach (var (i, (condition, star)) in conditions.Zip(answer.starCond).Take(Stars).Index())
        {
            yield return Engine.Wait.Seconds(0.4f);
            var row = GetTrans("goal" + (i + 1));
            SetActive(row, true);
            SetSprite(GetTrans(row, "mark"), star.curr == 1 ? "star" : "star_empty");
            SetLabel(GetTrans(row, "label"), "[f8f4cc]" + condition.information);
            SetSprite(GetTrans(row, "icon"), GetResItem(condition.id)?.icon ?? "");
            SetLabel(GetTrans(row, "num"), "x" + condition.num);
        }
        yield return Engine.Wait.Seconds(0.7f);
        var drops = DropsOf(answer);
        SetActive("money", true);
        SetActive("Exit_btn", true);
        // Time is capped at the full length, so the last pass shows the exact sums: 800 gold reads
        // 400 at a quarter of a second and 800 at the end.
        for (var time = 0f; time < CountUp;)
        {
            time = Math.Min(time + Clock.RealDelta, CountUp);
            ShowGains((int)(Loot.Count(drops, ItemIds.Gold) * time / CountUp), (int)((answer.exp + Loot.Count(drops, ItemIds.Experience)) * time / CountUp));
            yield return null;
        }
        (m_canCountdown, m_countdownTime) = (true, 10);
        TriggerNewPlayerGuideUIWindow();
        // The count-down of ten already runs while these appear, and goods beyond the number of
        // slots are not shown.
        foreach (var (i, item) in Loot.Goods(drops).Take(slots.ChildCount).Index())
        {
            ShowSlot(slots, i, item);
            yield return Engine.Wait.Seconds(0.5f);
        }
    }

    /// <summary>At the highest level, experience turns into gold.</summary>
    private void ShowGains(int gold, int experience)
    {
        var before = CFuBenSys.Instance;
        var (level, needed, held) = (before.getPlayerLevelBeforeFight(), before.getPlayerUpdateExpBeforeFight(), before.getPlayerExpBeforeFight() + experience);
        var isAtTop = level == ConstantsData.GetIntValue(EnumConstants.EC_RoleMaxLv);
        SetLabel(GetTrans("Gain_gold", "num"), "x" + gold);
        SetLabel(GetTrans("Gain_exp", "num"), "x" + (isAtTop ? experience * ConstantsData.GetIntValue(GoldForExperience) : experience));
        SetSprite(GetTrans("Gain_exp", "icon"), isAtTop ? "ico_coin" : "ico_experience");
        SetActive("progressbar", !isAtTop);
        // Climbs one level per pass until the rest no longer suffices or no further row exists.
        // Level 5 needing 100 and holding 250, with 120 needed next, becomes level 6 with 150,
        // then level 7 with 30.
        while (held >= needed && TableLoader.Instance.Find<ResPlayer>(level + 1) is { } next)
        {
            (level, held, needed) = (level + 1, held - needed, next.exp);
        }
        SetLabel(GetTrans("progressbar", "label"), TextData.GetText(EnumText.ET_LevelWord) + level);
        // A need of zero would divide by zero, so at least 1 is used.
        SetFillSprite(GetTrans("progressbar", "fill"), (float)held / Math.Max(needed, 1));
    }
}
