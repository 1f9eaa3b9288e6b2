/*
 * Keeps a hero's artifacts and their refining, and turns both into attributes. Begin fills
 * Treasures once the level is high enough; it is called on entering, on a new level and on
 * staging, and from then on a Kept that is not empty is the sign that artifacts are open. Enhance
 * raises one artifact by stars and grades, while Refine and Advance move the single Layer, Level
 * and Experience. Sum and Show read this state, with the table rows looked up by their place; the
 * step of the seal comes from DaySeal.
 */
namespace Server;

/// <summary>
/// A hero has three artifacts: a shield, a censer and the seal of the calendar. The seal floats beside him; refining it makes it strike.
/// </summary>
internal sealed class Artifacts(World world) : Feature
{
    /// <summary>
    /// Kinds counts the seal too, but Kept holds only kinds 1 and 2. In the fight sums these two
    /// use their kind as the part, and refining uses 3, so that the entries under FightBlock stay
    /// apart.
    /// </summary>
    private const int Function = (int)EnumFunctionID.Artifact1, RefineFunction = 1065, FightBlock = 115, RefinePart = 3, Seal = 3, Kinds = 3, FirstLevel = 1;

    /// <summary>One refining in so many is worth twice as much.</summary>
    private const int LuckyOdds = 10;

    [Stored("artifacts")]
    private sealed class Treasures
    {
        /// <summary>The shield and the censer, once they are there.</summary>
        public List<SCWarArtifactClientInfoRsp> Kept = [];

        /// <summary>
        /// Experience counts within the present level only: each step up takes off what the level
        /// cost. On the last level of a layer it stays until Advance.
        /// </summary>
        public int Layer = 1, Level = FirstLevel, Experience;
    }

    private DaySeal Seals => world.Get<DaySeal>();

    public override void Stage(Role role, StagedHero hero)
    {
        if (hero == StagedHero.Veteran && role.Level >= OpensAt)
        {
            // Must come before the lines below, which reach into Kept[0]. It changes nothing if
            // the artifacts are there already.
            Begin(role);
            var treasures = role.Get<Treasures>();
            (treasures.Kept[0].grade, treasures.Kept[0].star) = (2, 3);
            (treasures.Layer, treasures.Level) = (2, 4);
            role.Give([new Lot(RowOf(treasures.Kept[0]).OrRefuse().costItemID, 200),
                .. world.Tables.All<ResItem>().Where(IsMaterial).Select(item => new Lot(item.ID, 10))]);
        }
    }

    public override void Enter(Role role) => Begin(role);

    /// <summary>Others, and he himself, see the seal from the level of artifacts on.</summary>
    public override void Show(Role role, UnitDetailInfo unit)
    {
        // Until Begin has run, nothing is shown, not even the seal.
        if (role.Get<Treasures>().Kept is { Count: > 0 } kept)
        {
            unit.model.shenqi.AddRange(kept);
            var (stage, star) = DaySeal.StepOf(role);
            unit.model.shenqi.Add(new(Seal, stage, star));
        }
    }

    public override void Sum(Role role, Attributes sum)
    {
        var treasures = role.Get<Treasures>();
        // An artifact whose grade and star have no row adds nothing, as OfType drops the nulls.
        foreach (var row in treasures.Kept.Select(RowOf).OfType<ResShenqi>())
        {
            sum.AddBasics(row.Basics());
            sum.Add(Stat.toughness, row.toughness);
            sum.Add(Stat.strength, row.strength);
            sum.AddFight(FightBlock, row.score, row.ID.type);
        }
        // Attributes add up over the levels reached, whereas the score further down is that of the
        // present level alone.
        foreach (var row in Reached(treasures))
        {
            sum.Add((Stat)(world.Tables.Find<ResFabaoxilianshuxing>(row.attribute.id)?.attribute ?? 0), row.attribute.num);
        }
        sum.AddFight(FightBlock, PlaceOf(treasures)?.score ?? 0, RefinePart);
    }

    /// <summary>
    /// Without a row the level is int.MaxValue, which keeps artifacts shut.
    /// </summary>
    private int OpensAt => world.Tables.Find<ResOpenNewFunctionAdvance>(Function)?.ConditionLevel ?? int.MaxValue;

    private static bool IsMaterial(ResItem item) => item.type == (int)ITEM_TYPE.TYPE_FABAO_REFINE_MATERIAL;

    private static Answer Describe(Treasures treasures, bool isLucky = false) =>
        new SCPackageBody { fabaoRefineRsp = new() { layer = treasures.Layer, level = treasures.Level, exp = treasures.Experience, is_crit = isLucky } };

    private ResShenqi? RowOf(SCWarArtifactClientInfoRsp artifact) => RowOf(artifact.type_id, artifact.grade, artifact.star);

    private ResShenqi? RowOf(int kind, int grade, int star) => world.Tables.Find<ResShenqi>(new ResShenqiID { type = kind, grade = grade, star = star });

    private ResFabaoRefine? PlaceOf(Treasures treasures) => Place(treasures.Layer, treasures.Level);

    private ResFabaoRefine? Place(int layer, int level) => world.Tables.Find<ResFabaoRefine>(new ResFabaoRefineID { Layer = layer, Level = level });

    /// <summary>The present level of refining and all before it.</summary>
    private IEnumerable<ResFabaoRefine> Reached(Treasures treasures) => treasures.Kept.Count == 0 ? []
        : world.Tables.All<ResFabaoRefine>()
            .Where(row => row.ID.Layer < treasures.Layer || (row.ID.Layer == treasures.Layer && row.ID.Level <= treasures.Level));

    /// <summary>Gives what a hero of this level has.</summary>
    private bool Begin(Role role)
    {
        // Makes repeated calls harmless: a hero who has artifacts keeps their grades, and true
        // comes back only when they were just given.
        if (role.Level < OpensAt || role.Get<Treasures>().Kept.Count > 0)
        {
            return false;
        }
        role.Get<Treasures>().Kept.AddRange(Enumerable.Range(1, Kinds - 1).Select(kind => new SCWarArtifactClientInfoRsp(kind, 1, 1)));
        DaySeal.Begin(role);
        return true;
    }

    [Hears]
    private void OnLevel(LevelReached deed)
    {
        // Only a hero who has just got his artifacts needs to be shown anew, not one who gains any
        // later level.
        if (Begin(deed.Role))
        {
            world.Get<Places>().ShowAnew(deed.Role);
        }
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_WARARTIFACT_CLIENT_INFO)]
    private static Answer Tell(Role role, CSWarArtifactClientInfoReq question) =>
        new SCPackageBody { warArtifactClientInfoRsp = Require(role, question.type_id) };

    /// <summary>
    /// The seal is not in Kept, so kind 3 is refused in the same way as a hero who has no artifacts
    /// yet.
    /// </summary>
    private static SCWarArtifactClientInfoRsp Require(Role role, int kind) =>
        role.Get<Treasures>().Kept.Find(artifact => artifact.type_id == kind).OrRefuse(CS_ERRNO.ERRNO_LEVEL_LESS);

    /// <summary>Infuses the shield or the censer; a full star becomes the next one.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_WARARTIFACT_ENHANCE)]
    private Answer Enhance(Role role, CSWarArtifactEnhanceReq wish)
    {
        var artifact = Require(role, wish.type_id);
        var row = RowOf(artifact).OrRefuse();
        // The next star of this grade, or else star 1 of the next grade. It is looked up before
        // the price is taken, so that nothing is paid at the very top.
        var next = (RowOf(row.ID.type, row.ID.grade, row.ID.star + 1) ?? RowOf(row.ID.type, row.ID.grade + 1, 1)).OrRefuse(CS_ERRNO.ERROR_SMELT_YUXI_MAX_LEVEL);
        role.Take(row.costItemID, row.costItemNum);
        var roll = world.Chance.Next(Attributes.Whole);
        // The two rates lie end to end on one roll. With a double rate of 500 and a single rate of
        // 1000, rolls 0 to 499 give 2, 500 to 1499 give 1 and the rest 0. A price of 5 items is
        // then worth 15, 10 or 5 experience.
        var luck = roll < row.doubleCritRate ? 2 : roll < row.doubleCritRate + row.critRate ? 1 : 0;
        artifact.experience += (uint)(row.costItemNum * (luck + 1));
        // One infusion gives one star at the most, and what goes beyond the full star is dropped:
        // 95 of 100 plus 10 becomes the next star with 0.
        if (artifact.experience >= row.exp)
        {
            (artifact.grade, artifact.star, artifact.experience) = (next.ID.grade, next.ID.star, 0);
        }
        if (luck > 0)
        {
            role.Push(CS_CMD.SC_LOGIC_CMD_WARARTIFACT_CRIT_PUSH, new() { warArtifactCrit = new() { crit_type = luck } });
        }
        return new SCPackageBody { warArtifactClientInfoRsp = artifact };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_FABAO_REFINE_INFO)]
    private static Answer TellRefining(Role role) => Describe(role.Get<Treasures>());

    /// <summary>Takes no more than the layer has room for.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_FABAO_REFINE)]
    private Answer Refine(Role role, CSFabaoRefine wish)
    {
        var treasures = role.Get<Treasures>();
        Refuse.Unless(world.Get<Functions>().IsOpen(role, RefineFunction) && treasures.Kept.Count > 0, CS_ERRNO.ERRNO_LEVEL_LESS);
        // Rolled once, so that luck holds for all items of the request.
        var isLucky = world.Chance.Next(LuckyOdds) == 0;
        // What is still missing until the layer is full. With levels that cost 100, 200 and 300, a
        // hero on level 2 with 50 has room for 450.
        var room = world.Tables.All<ResFabaoRefine>().Where(row => row.ID.Layer == treasures.Layer && row.ID.Level >= treasures.Level && row.exp > 0)
            .Sum(row => row.exp) - treasures.Experience;
        Refuse.If(room <= 0, CS_ERRNO.ERROR_FABAO_REFINE_IS_MAX_LAYER);
        // The condition on room is tested anew before each line, because Where runs lazily; once
        // the layer is full, the remaining lines cost nothing.
        foreach (var line in wish.items.Where(line => line.num > 0 && room > 0))
        {
            var item = world.Tables.Find<ResItem>(line.id).OrRefuse(CS_ERRNO.ERRNO_ITEM_NOT_EXIST);
            Refuse.Unless(IsMaterial(item) && item.attr is [> 0, ..], CS_ERRNO.ERRNO_ITEM_COND_UNMATCH);
            var worth = item.attr[0] * (isLucky ? 2 : 1);
            // Rounded up, so that the last item may be worth more than is needed. With room for 25
            // and a worth of 10, three items go, 25 is added, and room falls to -5, which ends the
            // loop.
            var used = (int)Math.Min(line.num, (room + worth - 1) / worth);
            role.Take(item.ID, used);
            treasures.Experience += Math.Min(room, used * worth);
            room -= used * worth;
        }
        // Climbs several levels if there is enough, but never out of the layer: on its last level
        // the experience is kept, for Advance asks for it.
        while (PlaceOf(treasures) is { exp: > 0 } row && treasures.Experience >= row.exp && Place(treasures.Layer, treasures.Level + 1) != null)
        {
            (treasures.Level, treasures.Experience) = (treasures.Level + 1, treasures.Experience - row.exp);
        }
        return Describe(treasures, isLucky);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_FABAO_REFINE_BREAK)]
    private Answer Advance(Role role)
    {
        var treasures = role.Get<Treasures>();
        var row = PlaceOf(treasures).OrRefuse();
        Refuse.If(Place(treasures.Layer + 1, FirstLevel) == null, CS_ERRNO.ERROR_FABAO_REFINE_IS_MAX_LAYER);
        // Only the last level of a layer has no level after it, and it must be full as well.
        Refuse.If(Place(treasures.Layer, treasures.Level + 1) != null || treasures.Experience < row.exp, CS_ERRNO.ERROR_FABAO_REFINE_EXP_LESS);
        Refuse.If(Seals.PowerOf(role) + row.score < row.needScore, CS_ERRNO.ERROR_FABAO_REFINE_SCORE_LESS);
        (treasures.Layer, treasures.Level, treasures.Experience) = (treasures.Layer + 1, FirstLevel, 0);
        return Describe(treasures);
    }

    [Gm("refine", "takes the artifact to a layer and a level; the client learns it when it signs in again")]
    private void Set(Role role, int layer = 1, int level = 2)
    {
        // A place without a row is refused before anything changes, since the other methods look
        // up the row of the stored place.
        Place(layer, level).OrRefuse();
        var treasures = role.Get<Treasures>();
        (treasures.Layer, treasures.Level, treasures.Experience) = (layer, level, 0);
    }
}
