/*
 * Lists the tour's stops for dungeon windows and feeds them sample results in place of a real
 * fight. Dungeon picks a level from the tables and Victory builds a finish answer for it, which
 * the stops hand over through ShowEnd or directly. Stops without an Open of their own set only
 * states, preparation or how they close.
 */
namespace Client;

internal sealed class DungeonsTour : Tour
{
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.tips_fuben_ui_window) { States = [0, 1, 2, 3] },
        new(TarvoWindowEnum.solo_affirm_ui_window) { Open = _ => Open(TarvoWindowEnum.solo_affirm_ui_window, Dungeon) },
        new(TarvoWindowEnum.lose_ui_window) { States = [(int)LoseCause.TimeOut], ClosesItself = true },
        new(TarvoWindowEnum.win_fuben_ui_window) { Open = _ => CFightInfoSys.Instance.ShowVictory(Victory()), ClosesItself = true },
        new(TarvoWindowEnum.LevelEnd_ui_window) { States = [0, 1, 2], Open = ShowEnd, ClosesItself = true },
        new(TarvoWindowEnum.PowerUpBuff_ui_window) { Open = _ =>
            Open(TarvoWindowEnum.PowerUpBuff_ui_window, TableLoader.Instance.All<ResMapPowerUpBuffer>().FirstOrDefault() ?? new()) },
        new(TarvoWindowEnum.lianzhan_ui_window) { ClosesItself = true },
        new(TarvoWindowEnum.shilianPlay_ui_window) { ClosesItself = true },
        new(TarvoWindowEnum.lianzhan_jiesuan_ui_window)
        {
            Prepare = () => (OnlineFuBenSys.Instance.m_LianzhanCount, OnlineFuBenSys.Instance.m_LianzhanPrize) = (640, new(ItemIds.Experience, 64000)),
        },
        new(TarvoWindowEnum.shilian_jiesuan_ui_window) { Prepare = () => OnlineFuBenSys.Instance.m_shilianKillNum = 240, ClosesItself = true },
        new(TarvoWindowEnum.climbetowertimecounter_ui_window) { ClosesItself = true },
        new(TarvoWindowEnum.climbetowerjiesuan_ui_window) { States = [1] },
    ];

    /// <summary>Late ones have more to say.</summary>
    private static map Dungeon => TableLoader.Instance.All<map>().LastOrDefault(row => row.valueDrop != 0) ?? new();

    /// <summary>
    /// Null without a window manager, which is why ShowEnd calls the window only if it got one.
    /// </summary>
    private static WindowRoot? Open(TarvoWindowEnum window, object? given, int state = 0) =>
        TarvoWindowMgr.Instance?.SetWindowStatus(window, true, state, parameters: given);

    private static SCPworldFinishRsp Victory()
    {
        SCPworldFinishRsp answer = new() { mapID = Dungeon.ID, exp = 420 };
        // The second condition counts as missed and the others as met, so three conditions give 1,
        // 0, 1 and both looks of a star can be seen.
        answer.starCond.AddRange(Dungeon.condition.Select((star, i) => new starReward { typeID = star.ID, curr = i == 1 ? 0 : 1 }));
        answer.mapDropItem.AddRange([new(ItemIds.Gold, 800), new(414101, 3), new(414203, 1), new(414311, 1)]);
        return answer;
    }

    /// <summary>
    /// State 1 is the bare "won" that the window shows by itself on opening, so only 0 and 2 need
    /// an answer.
    /// </summary>
    private static void ShowEnd(int state)
    {
        var window = Open(TarvoWindowEnum.LevelEnd_ui_window, null, state) as HandleLevelEndWindow;
        // The victory's progress bar starts from the level and experience held before the fight,
        // so they are saved before ShowVictory begins.
        CFuBenSys.Instance.savePlayerLevelBeforeFight();
        if (state == 0)
        {
            window?.ShowVictory(Victory());
        }
        else if (state == 2)
        {
            // A defeat reads only experience, drops and the rewards of met stars, so the same
            // answer serves.
            window?.ShowFail(Victory());
        }
    }
}
