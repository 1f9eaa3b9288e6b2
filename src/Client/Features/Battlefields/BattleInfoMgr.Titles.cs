/*
 * Looks up the title for a score and times the monster notices. GetChengHao builds four ladders
 * from the table when chInialized is false, which InitBattleInfo sees to for each new record, and
 * then searches the ladder of the battle's kind and side. The notice timers are kept as sequence
 * numbers in m_monsterCreateNotifTimerArr, with 0 for a slot without one.
 */
namespace Client;

// The titles that scores earn, and the notices of monsters that are about to come.
public sealed partial class BattleInfoMgr
{
    private List<ResChengHao> m_team1TitleList = [], m_team2TitleList = [], m_guild1TitleList = [], m_guild2TitleList = [];
    private bool chInialized;

    /// <summary>The highest title that a score reaches, or the first; null for a side without any.</summary>
    public ResChengHao? GetChengHao(int score, int teamId)
    {
        if (!chInialized)
        {
            InitTitles();
        }
        var ladder = Kind switch
        {
            JingZhouBattleType.NormalJingZhou => teamId == 1 ? m_team1TitleList : m_team2TitleList,
            JingZhouBattleType.GuildJingZhou => teamId == 1 ? m_guild1TitleList : m_guild2TitleList,
            _ => [],
        };
        // Relies on the ladder rising by Param1: with rows at 0, 100 and 300, a score of 150 gives
        // the row at 100. A score below the first row still gives that row.
        var title = ladder.FindLast(row => row.type[0].Param1 <= score) ?? ladder.FirstOrDefault();
        if (title != null && Kind == JingZhouBattleType.GuildJingZhou)
        {
            // The ladders are the record's own, so the table keeps the name with its gap.
            title.name = TextData.GetText(title.name, teamId == 1 ? m_battleInfo.teamName1 : m_battleInfo.teamName2);
        }
        return title;
    }

    /// <summary>
    /// The ID settles equal thresholds, because List.Sort does not keep the order of equal rows.
    /// </summary>
    public int _SortChengHao(ResChengHao a, ResChengHao b) => (a.type[0].Param1, a.ID).CompareTo((b.type[0].Param1, b.ID));

    /// <summary>Big ones twice, then small ones twice.</summary>
    /// <param name="timeSinceBattleStart">Seconds; what they have overtaken is not told any more.</param>
    public void SetupMonsterCreatedNotifyTimer(int timeSinceBattleStart)
    {
        var (firstBig, secondBig, small) = IsForAll ? (911821, 911822, 911823) : (1240014, 1240015, 1240016);
        // The constants count from the battle's start: one of 300 with 120 seconds past leaves
        // 180.
        int Left(int constant) => ConstantsData.GetIntValue(constant) - timeSinceBattleStart;
        m_monsterCreateNotifTimerArr[0] = _CreateMonsterCreatedTimerCallback(OnTimer_BigMonsterCreated, Left(firstBig));
        m_monsterCreateNotifTimerArr[1] = _CreateMonsterCreatedTimerCallback(OnTimer_BigMonsterCreated, Left(secondBig));
        m_monsterCreateNotifTimerArr[2] = _CreateMonsterCreatedTimerCallback(OnTimer_SmallMonsterCreated, Left(small));
        // The second small notice has the constant right after the first, 911824 or 1240017.
        m_monsterCreateNotifTimerArr[3] = _CreateMonsterCreatedTimerCallback(OnTimer_SmallMonsterCreated, Left(small + 1));
    }

    public int _CreateMonsterCreatedTimerCallback(Action cb, int time)
    {
        // Zero or less means that the moment has passed, so no timer is made and the slot gets 0.
        if (time > 0)
        {
            return TimerSys.Instance.AddTimerEventByLeftTime(new(cb), time);
        }
        Log.Info("time < 0, ignore");
        return 0;
    }

    public void CleanMonsterCreatedNotifyTimer()
    {
        // The slots are zeroed afterwards, so that a second call does not remove the same numbers
        // again.
        Array.ForEach(m_monsterCreateNotifTimerArr, TimerSys.Instance.RemoveTimerEvt);
        Array.Clear(m_monsterCreateNotifTimerArr);
    }

    public void OnTimer_BigMonsterCreated() => Announce(IsForAll ? 2610753 : 6113053);

    public void OnTimer_SmallMonsterCreated() => Announce(IsForAll ? 2610754 : 6113054);

    private static void Announce(int text) => EventSys.Instance.AddEventNow(Event.UI_Msg_NoticeText, TextData.GetText(text), NoticeKind);

    private void InitTitles()
    {
        List<ResChengHao> Ladder(int number)
        {
            var rows = TableLoader.Instance.GetTable<ResJingZhouChengHaoList>()?.Rows.OfType<ResChengHao>() ?? [];
            // Param2 of a row's first type entry names its ladder. Rows without an entry drop out
            // here, which lets the sort and the search read type[0] unchecked. Copies are needed
            // because GetChengHao writes guild names into them.
            List<ResChengHao> ladder = [.. rows.Where(row => row.type.FirstOrDefault()?.Param2 == number).Select(Wire.Copy)];
            ladder.Sort(_SortChengHao);
            return ladder;
        }

        m_team1TitleList = Ladder(1);
        m_team2TitleList = Ladder(2);
        m_guild1TitleList = Ladder(3);
        m_guild2TitleList = Ladder(4);
        chInialized = true;
    }
}
