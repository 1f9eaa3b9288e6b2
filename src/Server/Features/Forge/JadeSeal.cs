namespace Server;

/// <summary>The jade seal, which grows by melted pieces, and its four souls.</summary>
internal sealed class JadeSeal(World world) : Feature
{
    private const int Function = 65, Block = 120, SealType = 1, FirstSoul = 2, BestQualityConstant = 1010004, PlainCase = -1, MostOfAKind = 1000;

    [Stored("jade-seal")]
    private sealed class Seal
    {
        public int Level, Exp;
        public List<int> Souls = [0, 0, 0, 0];
    }

    public override void Stage(Role role, StagedHero hero)
    {
        if (hero == StagedHero.Veteran)
        {
            var seal = role.Get<Seal>();
            (seal.Level, seal.Exp, seal.Souls) = (12, 150, [6, 5, 3, 2]);
        }
    }

    public override void Sum(Role role, Attributes sum)
    {
        var seal = role.Get<Seal>();
        foreach (var row in seal.Souls.Prepend(seal.Level).Select((level, i) => Row(SealType + i, level)).OfType<ResSmeltUpgrade>().Where(row => row.score > 0))
        {
            sum.AddBasics(row.Basics());
            sum.Add(Stat.critdmg, (long)row.critdamage);
            sum.AddFight(Block, row.score);
        }
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private static void Tell(Role role, SCPackageBody answer)
    {
        var seal = role.Get<Seal>();
        var info = answer.smeltInfo = new() { yuxi_level = seal.Level, yuxi_linlizhi = seal.Exp };
        info.yiyuanhun_level = seal.Souls[0];
        info.liangyihun_level = seal.Souls[1];
        info.sancaihun_level = seal.Souls[2];
        info.sixianghun_level = seal.Souls[3];
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_EQUIP_SMELT_REQ)]
    private Answer Smelt(Role role, CSEquipSmeltReq wish)
    {
        var seal = role.Get<Seal>();
        Refuse.Unless(world.Get<Functions>().IsOpen(role, Function), CS_ERRNO.ERRNO_LEVEL_LESS);
        Refuse.If(Row(SealType, seal.Level + 1) == null, CS_ERRNO.ERROR_SMELT_YUXI_MAX_LEVEL);
        Refuse.If(wish.cases.Count + wish.items.Count == 0 || wish.items.Exists(item => item.num is < 1 or > MostOfAKind));
        List<(int Id, int Case)> pieces = [.. wish.cases.Select(key => (key.equip_id, key.case_id)),
            .. wish.items.SelectMany(item => Enumerable.Repeat((item.id, PlainCase), item.num))];
        Equipment.UseUp(role, pieces);
        seal.Exp += pieces.Sum(piece => ExpOf(piece.Id));
        while (Row(SealType, seal.Level + 1) != null && Row(SealType, seal.Level) is { } row && seal.Exp >= row.costNum)
        {
            (seal.Level, seal.Exp) = (seal.Level + 1, seal.Exp - row.costNum);
        }
        world.Tell(new PiecesSmelted(role, pieces.Count, seal.Level));
        return new SCPackageBody { equipSmeltRsp = new() { yuxi_level = seal.Level, yuxi_linlizhi = seal.Exp } };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_SOUL_UPGRADE_REQ)]
    private void RaiseSoul(Role role, CSSoulUpgradeReq wish)
    {
        var (souls, soul) = (role.Get<Seal>().Souls, wish.type - FirstSoul);
        Refuse.Unless(soul >= 0 && soul < souls.Count);
        Refuse.Unless(world.Get<Functions>().IsOpen(role, Function), CS_ERRNO.ERRNO_LEVEL_LESS);
        Refuse.If(Row(wish.type, souls[soul] + 1) == null, CS_ERRNO.ERROR_SMELT_YIYUANHUN_MAX_LEVEL + soul);
        var row = Row(wish.type, souls[soul]++).OrRefuse();
        role.Take(row.costID, row.costNum);
    }

    [Gm("seal", "sets the level of the jade seal")]
    private void Set(Role role, int level)
    {
        var seal = role.Get<Seal>();
        (seal.Level, seal.Exp) = (Row(SealType, level).OrRefuse().ID.level, 0);
        role.Push(CS_CMD.SC_LOGIC_CMD_YUXI_LEVEL_CHANGE_PUSH, new() { yuxiLevelChange = new() { yuxi_level = level } });
    }

    private ResSmeltUpgrade? Row(int type, int level) => world.Tables.Find<ResSmeltUpgrade>(new ResSmeltUpgradeID { type = type, level = level });

    private int ExpOf(int id) => world.Tables.Find<ResItem>(id) is { } row && row.quality <= world.Tables.Find<Constant>(BestQualityConstant)?.value
        && world.Tables.Find<ResSmelt>(new ResSmeltID { equipLevel = row.equiplevel, quality = row.quality }) is { } worth
        ? worth.expNum
        : throw new Refusal(CS_ERRNO.ERROR_SMELT_EQUIP_NOT_SMELT);
}
