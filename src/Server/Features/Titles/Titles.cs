namespace Server;

/// <summary>Gives titles and ranks to those who have earned them, and lets titles run out. An item that stands for a title becomes it at once.</summary>
internal sealed class Titles(World world) : Feature, IGoods
{
    private const int FightBlock = 112, TitlesPart = 1, RankPart = 2, RankMode = 10, TitleItem = 30, Day = 86400, TakenOff = 2;

    [Stored("title-runs-out")]
    private sealed record RunsOut(int Id);

    public override void Stage(Role role, StagedHero hero)
    {
        const int Captain = 428002;
        int[] titles = [428001, Captain, 428021];
        if (hero == StagedHero.Veteran)
        {
            Array.ForEach(titles, id => Grant(role, id));
            (role.Get<Honours>().Worn, role.Get<Honours>().Rank) = (role.IsUnowned ? titles[role.Id % titles.Length] : Captain, 3);
        }
    }

    /// <summary>Gives a title whatever its conditions. One that runs out begins anew.</summary>
    public void Grant(Role role, int id)
    {
        Give(role, TitleRow(id));
        TellTitles(role, [id]);
    }

    /// <summary>Takes a title back, as after a divorce. The client knows by itself that it is no longer owned.</summary>
    public void Revoke(Role role, int id)
    {
        role.Cancel<RunsOut>(id);
        if (Lose(role, id))
        {
            role.Push(CS_CMD.SC_LOGIC_CMD_TITLE_SET_PUSH, new() { titleSetPush = new() { id = id, set = TakenOff } });
        }
    }

    public override void Show(Role role, UnitDetailInfo unit)
    {
        var honours = role.Get<Honours>();
        (unit.model.title, unit.model.title_hide, unit.model.touxian) = (honours.Worn, honours.IsHidden ? 1 : 0, honours.Rank);
    }

    public override void Sum(Role role, Attributes sum)
    {
        var honours = role.Get<Honours>();
        foreach (var row in honours.Titles.Keys.Append(honours.Rank).Select(id => world.Tables.Find<ResChengHao>(id)).OfType<ResChengHao>())
        {
            sum.AddBasics(row.Basics());
            sum.AddFight(FightBlock, row.score, row.ID == honours.Rank ? RankPart : TitlesPart);
        }
    }

    public bool Keeps(int id) => world.Tables.Find<ResItem>(id) is { type: TitleItem, attr.Count: > 0 };

    public long Count(Role role, int id) => 0;

    void IGoods.Add(Role role, IReadOnlyList<Lot> lots, int source)
    {
        foreach (var lot in lots)
        {
            Grant(role, world.Tables.Find<ResItem>(lot.Id)!.attr[0]);
        }
    }

    private static IEnumerable<activeTitle> Listed(Honours honours, IEnumerable<int> ids) =>
        ids.Select(id => new activeTitle { id = id, gettime = honours.Titles[id] });

    private static SCTitleInfoRsp InfoOf(Honours honours)
    {
        SCTitleInfoRsp info = new() { current = honours.Worn, hide = honours.IsHidden ? 1 : 0, timeout = honours.HasRunOut ? 1 : 0 };
        info.actived.AddRange(Listed(honours, honours.Titles.Keys));
        return info;
    }

    private static void TellTitles(Role role, IEnumerable<int> ids)
    {
        SCTitleActivePush push = new();
        push.title.AddRange(Listed(role.Get<Honours>(), ids));
        role.Push(CS_CMD.SC_LOGIC_CMD_TITLE_ACTIVE_PUSH, new() { titleActivePush = push });
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private static void Tell(Role role, SCPackageBody answer) =>
        (answer.titleInfoRsp, answer.touxianInfoRsp) = (InfoOf(role.Get<Honours>()), new() { id = role.Get<Honours>().Rank });

    [Answers(CS_CMD.CS_LOGIC_CMD_TITLE_DATA)]
    private static Answer Get(Role role)
    {
        SCPackageBody answer = new();
        Tell(role, answer);
        return answer;
    }

    [Hears]
    private static void Present(Viewed deed) =>
        (deed.Detail.titleInfo, deed.Detail.touxianInfo) = (InfoOf(deed.Role.Get<Honours>()), new() { id = deed.Role.Get<Honours>().Rank });

    private ResChengHao TitleRow(int id) => (world.Tables.Find<ResChengHao>(id) is { modeId: not RankMode } row ? row : null).OrRefuse();

    private void Give(Role role, ResChengHao row)
    {
        role.Get<Honours>().Titles[row.ID] = world.Now;
        role.Cancel<RunsOut>(row.ID);
        if (row.time > 0)
        {
            role.Appoint(world.Now + (row.time * Day), new RunsOut(row.ID), row.ID);
        }
        world.Tell(new TitleWon(role, row.ID));
    }

    /// <summary>True when it was worn.</summary>
    private bool Lose(Role role, int id)
    {
        var honours = role.Get<Honours>();
        honours.Titles.Remove(id);
        if (honours.Worn != id)
        {
            return false;
        }
        TakeOff(role);
        return true;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TITLE_ACTIVE)]
    private Answer Activate(Role role, CSTitleActiveReq wish)
    {
        var row = TitleRow(wish.id);
        Refuse.If(role.Get<Honours>().Titles.ContainsKey(row.ID), CS_ERRNO.ERRNO_TITLE_IN_ACTIVED);
        TitleConditions.Fulfil(role, row);
        Give(role, row);
        return new SCPackageBody { titleActiveRsp = new() { gettime = world.Now } };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TITLE_SET)]
    private void Wear(Role role, CSTitleSetReq wish)
    {
        var honours = role.Get<Honours>();
        Refuse.Unless(honours.Titles.ContainsKey(wish.id), CS_ERRNO.ERRNO_TITLE_ACTIVE_CONDITION_FAILED);
        (honours.Worn, honours.HasRunOut) = (wish.id, false);
        world.Get<Places>().ShowAnew(role);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TITLE_CANCEL)]
    private void TakeOff(Role role)
    {
        role.Get<Honours>().Worn = 0;
        world.Get<Places>().ShowAnew(role);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TITLE_HIDE)]
    private void Hide(Role role, CSTitleHideReq wish)
    {
        role.Get<Honours>().IsHidden = wish.hide == 1;
        world.Get<Places>().ShowAnew(role);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_TOUXIAN_ACTIVE)]
    private void Rise(Role role, CSTouxianActiveReq wish)
    {
        var row = world.Tables.Find<ResChengHao>(wish.id).OrRefuse();
        Refuse.Unless(row.modeId == RankMode && row.ID == role.Get<Honours>().Rank + 1, CS_ERRNO.ERRNO_TITLE_ACTIVE_CONDITION_FAILED);
        TitleConditions.Fulfil(role, row);
        role.Get<Honours>().Rank = row.ID;
        role.Push(CS_CMD.SC_LOGIC_CMD_TOUXIAN_INFO, new() { touxianInfoRsp = new() { id = row.ID } });
        world.Get<Places>().ShowAnew(role);
        world.Tell(new TitleWon(role, row.ID));
    }

    /// <summary>The client watches the same clock, and needs no word.</summary>
    [Due]
    private void End(Role role, RunsOut what) => role.Get<Honours>().HasRunOut |= Lose(role, what.Id);

    [Gm("title", "gives a title")]
    private void GiveTitle(Role role, int id) => Grant(role, id);
}
