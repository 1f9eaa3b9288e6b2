namespace Server;

/// <summary>The smith's stamp, which grows by melted pieces, and its four souls.</summary>
internal sealed class SmithsStamp(World world) : Feature
{
    private const int Function = 65, Block = 120, StampType = 1, FirstSoul = 2, BestQualityConstant = 1010004, PlainCase = -1, MostOfAKind = 1000;

    [Stored("jade-seal")]
    private sealed class Stamp
    {
        public int Level, Exp;
        public List<int> Souls = [0, 0, 0, 0];
    }

    public override void Stage(Role role, StagedHero hero)
    {
        if (hero == StagedHero.Veteran)
        {
            var stamp = role.Get<Stamp>();
            (stamp.Level, stamp.Exp, stamp.Souls) = (12, 150, [6, 5, 3, 2]);
        }
    }

    public override void Sum(Role role, Attributes sum)
    {
        var stamp = role.Get<Stamp>();
        foreach (var row in stamp.Souls.Prepend(stamp.Level).Select((level, i) => Row(StampType + i, level)).OfType<ResSmeltUpgrade>()
            .Where(row => row.score > 0))
        {
            sum.AddBasics(row.Basics());
            sum.Add(Stat.critdmg, (long)row.critdamage);
            sum.AddFight(Block, row.score);
        }
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private static void Tell(Role role, SCPackageBody answer)
    {
        var stamp = role.Get<Stamp>();
        var info = answer.smeltInfo = new() { yuxi_level = stamp.Level, yuxi_linlizhi = stamp.Exp };
        info.yiyuanhun_level = stamp.Souls[0];
        info.liangyihun_level = stamp.Souls[1];
        info.sancaihun_level = stamp.Souls[2];
        info.sixianghun_level = stamp.Souls[3];
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_EQUIP_SMELT_REQ)]
    private Answer Smelt(Role role, CSEquipSmeltReq wish)
    {
        var stamp = role.Get<Stamp>();
        Refuse.Unless(world.Get<Functions>().IsOpen(role, Function), CS_ERRNO.ERRNO_LEVEL_LESS);
        Refuse.If(Row(StampType, stamp.Level + 1) == null, CS_ERRNO.ERROR_SMELT_YUXI_MAX_LEVEL);
        Refuse.If(wish.cases.Count + wish.items.Count == 0 || wish.items.Exists(item => item.num is < 1 or > MostOfAKind));
        List<(int Id, int Case)> pieces = [.. wish.cases.Select(key => (key.equip_id, key.case_id)),
            .. wish.items.SelectMany(item => Enumerable.Repeat((item.id, PlainCase), item.num))];
        Equipment.UseUp(role, pieces);
        stamp.Exp += pieces.Sum(piece => ExpOf(piece.Id));
        while (Row(StampType, stamp.Level + 1) != null && Row(StampType, stamp.Level) is { } row && stamp.Exp >= row.costNum)
        {
            (stamp.Level, stamp.Exp) = (stamp.Level + 1, stamp.Exp - row.costNum);
        }
        world.Tell(new PiecesSmelted(role, pieces.Count, stamp.Level));
        return new SCPackageBody { equipSmeltRsp = new() { yuxi_level = stamp.Level, yuxi_linlizhi = stamp.Exp } };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_SOUL_UPGRADE_REQ)]
    private void RaiseSoul(Role role, CSSoulUpgradeReq wish)
    {
        var (souls, soul) = (role.Get<Stamp>().Souls, wish.type - FirstSoul);
        Refuse.Unless(soul >= 0 && soul < souls.Count);
        Refuse.Unless(world.Get<Functions>().IsOpen(role, Function), CS_ERRNO.ERRNO_LEVEL_LESS);
        Refuse.If(Row(wish.type, souls[soul] + 1) == null, CS_ERRNO.ERROR_SMELT_YIYUANHUN_MAX_LEVEL + soul);
        var row = Row(wish.type, souls[soul]++).OrRefuse();
        role.Take(row.costID, row.costNum);
    }

    [Gm("stamp", "sets the level of the smith's stamp")]
    private void Set(Role role, int level)
    {
        var stamp = role.Get<Stamp>();
        (stamp.Level, stamp.Exp) = (Row(StampType, level).OrRefuse().ID.level, 0);
        role.Push(CS_CMD.SC_LOGIC_CMD_YUXI_LEVEL_CHANGE_PUSH, new() { yuxiLevelChange = new() { yuxi_level = level } });
    }

    private ResSmeltUpgrade? Row(int type, int level) => world.Tables.Find<ResSmeltUpgrade>(new ResSmeltUpgradeID { type = type, level = level });

    private int ExpOf(int id) => world.Tables.Find<ResItem>(id) is { } row && row.quality <= world.Tables.Find<Constant>(BestQualityConstant)?.value
        && world.Tables.Find<ResSmelt>(new ResSmeltID { equipLevel = row.equiplevel, quality = row.quality }) is { } worth
        ? worth.expNum
        : throw new Refusal(CS_ERRNO.ERROR_SMELT_EQUIP_NOT_SMELT);
}
