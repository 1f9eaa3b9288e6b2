/*
 * Checks the arithmetic behind creature attributes: how values from different slots combine, what
 * a total sent by the server overrides, and how property numbers map to attribute types. The last
 * test covers how a monster's skill list and skill order are read. The tests work on plain data
 * objects without a running client.
 */
using Slot = Client.CreatureAttributeValueType;
using Type = Client.CreatureAttributeType;

namespace Client.Tests;

public sealed class CreatureDataTests
{
    [Fact]
    public void Every_source_adds_to_the_total_in_its_way()
    {
        CreatureData data = new();
        Assert.Equal(0, data.m_physicalAttack);
        // Values stay set from row to row. At the end the total is (100 × 1.5 + 50) × 1.2 × 2 =
        // 480, while Result, CountryAdd and SvrTotal leave it alone.
        foreach (var (slot, value, total) in ((int, double, float)[])
            [(Slot.Original, 100, 100), (Slot.CardBroAdd, 0.5, 150), (Slot.TempTotalScale, 0.2, 180), (Slot.Result, 9, 180), (Slot.CountryAdd, 9, 180),
                (Slot.Equip, 50, 240), (Slot.TotalScale, 2, 480), (Slot.SvrTotal, 7, 480)])
        {
            data.SetValue(Type.PhysicalAttack, slot, value);
            Assert.Equal(total, data.m_physicalAttack, 0.001f);
        }
        // The constant comes to 2^53, which a double still holds exactly and an int could not.
        data.m_currentHP = 9_007_199_254_740_993 - 1;
        Assert.Equal(9_007_199_254_740_992, data.m_currentHP);
    }

    [Fact]
    public void The_server_decides_what_a_player_is_worth()
    {
        PlayerData data = new();
        data.SetSvrTotalAttribute(new() { m_currentHP = 80, m_property = new() { max_hp = 1000, crit_rate = 150, move_speed = 5000, earth_pen = 3 } });
        // Equipment is ignored beside the server's 1000, but the buff is added, giving 1050.
        data.SetValue(Type.MaxHP, Slot.Equip, 400);
        data.SetValue(Type.MaxHP, Slot.BuffEffect, 50);
        Assert.Equal((1050, 80, 5f, 3f), (data.m_maxHP, data.m_currentHP, data.m_moveSpeed, data.GetElementAttribute(5, 3)));
        Assert.Equal(0.15f, data.GetFloatTotal(Type.CritRate), 0.0001f);
        Assert.Equal((0f, 0f), (data.GetElementAttribute(0, 3), data.GetElementAttribute(5, 4)));
    }

    [Fact]
    public void Properties_of_generals_are_the_same_attributes()
    {
        // A failed lookup becomes -9, so it cannot pass for a type in the comparison.
        Assert.Equal(
            [Type.MaxHP, Type.BuffDamageAdd, Type.BuffAttackedDamageAdd, Type.BloodReturnCoef, Type.Toughness, Type.metalAttack, Type.earthPiercing,
                Type.critDamageReduce],
            ((int[])[1, 10, 11, 19, 23, 27, 41, 46]).Select(property => CreatureAttributeType.Property2CreatureAttributeType(property, out var type)
                ? type : -9));
        Assert.False(CreatureAttributeType.Property2CreatureAttributeType(47, out var none) || none != -1);
    }

    [Fact]
    public void Monsters_know_their_skills()
    {
        Logged.Expect("INVALID NUMBER");
        MonsterData data = new();
        // Zeros are skipped yet keep their place in the count from 1, so 101 appears at 2 and 5.
        data.InitSkillList([0, 101, 0, 102, 101]);
        Assert.Equal([(2, 101), (4, 102), (5, 101)], data.m_attackList.Select(entry => (entry.m_index, entry.m_skill.m_id)));
        Assert.Same(data.m_attackList[0].m_skill, data.m_attackSkill[101]);
        // The 8 shows that old content is cleared; empty and unreadable entries are dropped.
        List<int> order = [8];
        data.SetSkillOrder("3,,x,1", order);
        Assert.Equal([3, 1], order);
    }
}
