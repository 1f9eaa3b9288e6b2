/*
 * Checks how EquipData derives attributes and scores, with five small hand-made tables. xUnit
 * builds a new instance of the class for each test, so the constructor fills the shared
 * TableLoader before a test and Dispose empties it of these tables afterwards. Several products
 * have fractions, and the expected values are their whole parts.
 */
namespace Client.Tests;

public sealed class EquipDataTests : IDisposable
{
    private const int Sword = 1, Hat = 2;

    public EquipDataTests()
    {
        ResItemsList items = new();
        items.list.Add(new() { ID = Sword, awakeID = 7, attack = 101, maxHP = 10, score = 50, text = "sharp" });
        items.list.Add(new() { ID = Hat, awakeID = 8, defense = 9, score = 5 });
        ResEquipAwakeList stars = new();
        stars.list.Add(new() { ID = new() { awakeID = 7, star = 0 }, fightCoef = 1 });
        stars.list.Add(new() { ID = new() { awakeID = 7, star = 1 }, fightCoef = 1.25f, extrascore = 3 });
        ResEquipUpgradeList levels = new();
        levels.list.Add(Level(0, 1));
        levels.list.Add(Level(4, 1.5f));
        ResEquipXilianList ranges = new();
        ranges.list.Add(new() { ID = Sword, amount = 2, lowerlimit = 10, grade = 3 });
        ResEquipxilianshuxingList polish = new();
        polish.list.Add(new() { ID = 1, attribute = 1, proportion = 0.5f });
        polish.list.Add(new() { ID = 40, attribute = 8, proportion = 2 });
        polish.list.Add(new() { ID = 8, attribute = 8, proportion = 2 });
        foreach (var table in (Protocol.WireRecord[])[items, stars, levels, ranges, polish])
        {
            TableLoader.Instance.AddTable(table);
        }
    }

    public void Dispose()
    {
        TableLoader.Instance.UnloadTable<ResItemsList>();
        TableLoader.Instance.UnloadTable<ResEquipAwakeList>();
        TableLoader.Instance.UnloadTable<ResEquipUpgradeList>();
        TableLoader.Instance.UnloadTable<ResEquipXilianList>();
        TableLoader.Instance.UnloadTable<ResEquipxilianshuxingList>();
    }

    [Fact]
    public void Stars_and_strength_raise_values_and_score()
    {
        var plain = new EquipData(Sword, -1, 0, 0);
        // Star 0 has factor 1, so the total stays 101. m_awakeAttr holds the gain of the next
        // star: 101 × 0.25 = 25.25, cut to 25.
        Assert.Equal((101, 0, 101, 25), (plain.m_baseAttr.attack, plain.m_strengthAttr.attack, plain.m_totalAttr.attack, plain.m_awakeAttr.attack));
        // An unidentified piece adds amount × lowerlimit, 2 × 10 = 20, to the 50 of its item row.
        Assert.Equal((70, 50, "sharp"), (plain.m_score, plain.m_tableScore, plain.m_text));

        plain.SetStrengthLv(4);
        plain.SetAwakeStage(1);
        // Strength adds 101 × 0.5 = 50.5, and the total is 101 × 1.5 × 1.25 = 189.375. Star 2 has
        // no row, so no next gain is left.
        Assert.Equal((50, 189, 0), (plain.m_strengthAttr.attack, plain.m_totalAttr.attack, plain.m_awakeAttr.attack));
        // Both factors apply to the table score only: 50 × 1.5 × 1.25 = 93.75. The 20 and the
        // extrascore of 3 are added unscaled.
        Assert.Equal(20 + 93 + 3, plain.m_score);

        Assert.Equal((0, 0), (new EquipData(Hat).m_score, new EquipData(Hat).m_totalAttr.defense));
        Assert.Equal((0, 0), (new EquipData(0).m_score, new EquipData(0).m_tableScore));
    }

    [Fact]
    public void Identified_pieces_keep_their_own_attributes()
    {
        UEquip sent = new() { id = Sword, case_id = 5, has_exattr = true };
        sent.extraAttr.Add(new() { index = 1, value = 9 });
        sent.extraAttr.Add(new() { index = 40, value = 3 });
        // No polish row has ID 77, so this entry must add neither attribute nor score.
        sent.extraAttr.Add(new() { index = 77, value = 3 });
        var piece = new EquipData(sent);
        // The values 9 and 3 weigh 9 × 0.5 = 4.5, cut to 4, and 3 × 2 = 6. They replace the 20 of
        // an unidentified piece.
        Assert.Equal((9, 3, 4 + 6 + 50), (piece.m_PolishAttr!.attack, piece.m_PolishAttr.critRate, piece.m_score));
        // The keys are the attribute numbers of the rows, not the sent indexes 1 and 40.
        Assert.Equal([1, 8], piece.GetPolishAttrsDic().m_keys);

        var copy = new EquipData(piece);
        piece.ResetPolishAttr();
        Assert.Equal((9, piece.m_identifier), (copy.m_PolishAttr!.attack, copy.m_identifier));
        Assert.True(piece.Equals(copy));
        Assert.False(new EquipData(Sword, -1, 0, 0).Equals(new EquipData(Sword, -1, 0, 0)));
    }

    private static EquipUpgrade Level(int level, float factor) => new()
    {
        ID = level,
        hp = factor,
        attack = factor,
        defense = factor,
        magicDefense = factor,
        crit = factor,
        hit = factor,
        dodge = factor,
        score = factor,
    };
}
