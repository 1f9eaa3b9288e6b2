/*
 * Hands SyncAttribute.Cut one large damage report and checks that each nested list in the
 * resulting parts holds one to five entries, while no hit is lost, doubled or moved.
 */
namespace Client.Tests;

/// <summary>What goes to the area server and what comes from it.</summary>
public sealed class ActorTrafficTests
{
    [Fact]
    public void Damage_goes_out_in_lists_of_five()
    {
        CSAreaNormalAttackDamage report = new();
        for (var attacker = 0; attacker < 7; attacker++)
        {
            AttackInfo info = new() { attackerID = attacker };
            // Each level outgrows five somewhere: seven attackers, seven skills for attacker 1 and
            // twelve targets for attacker 2, which need at least three lists.
            for (var skill = 0; skill < (attacker == 1 ? 7 : 1); skill++)
            {
                AttackItemInfo item = new() { skill = new() { id = skill } };
                item.damages.AddRange(Enumerable.Range(0, attacker == 2 ? 12 : 1).Select(target => new DamageInfo { targetRid = target }));
                info.attackItems.Add(item);
            }
            report.attackInfo.Add(info);
        }

        var parts = SyncAttribute.Cut(report).ToList();

        Assert.All(parts, part => Assert.InRange(part.attackInfo.Count, 1, 5));
        Assert.All(parts.SelectMany(part => part.attackInfo), info => Assert.InRange(info.attackItems.Count, 1, 5));
        Assert.All(parts.SelectMany(part => part.attackInfo).SelectMany(info => info.attackItems), item => Assert.InRange(item.damages.Count, 1, 5));
        Assert.Equal(Flat([report]), Flat(parts));
    }

    /// <summary>
    /// Leaves out the grouping, so an attacker or skill repeated across parts still compares equal.
    /// The order of the hits counts.
    /// </summary>
    private static IEnumerable<(long, int, long)> Flat(IEnumerable<CSAreaNormalAttackDamage> reports) =>
        from report in reports
        from info in report.attackInfo
        from item in info.attackItems
        from damage in item.damages
        select (info.attackerID, item.skill.id, damage.targetRid);
}
