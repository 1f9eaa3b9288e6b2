namespace Server;

/// <summary>A blow that a player's client has reckoned. Whoever keeps the target's health fills in what is left of it, and says so.</summary>
public sealed record Struck(Visitor Visitor, long Attacker, DamageInfo Blow) : Deed(Visitor.Role)
{
    public bool IsTaken { get; set; }

    /// <summary>The row of the hit.</summary>
    public int Damage { get; init; }
}

/// <summary>Hands each reported blow to its target, and shows those that count to the room.</summary>
internal sealed class Blows(World world) : Feature
{
    [Answers(CS_CMD.CS_AREA_CMD_NORMAL_ATTACK_DAMAGE)]
    private void Strike(Role role, CSPackageBody request)
    {
        if (world.Get<Places>().VisitorOf(role) is not { } visitor || Health.IsDead(visitor))
        {
            return;
        }
        SCAreaNormalAttackDamage shown = new();
        foreach (var attack in request.normalAttackDamage?.attackInfo ?? [])
        {
            // What a pet does is its master's deed.
            var attacker = attack.attackerID == PetsAbroad.UnitOf(role) && world.Get<PetsAbroad>().Beside(visitor) != null ? role.Id : attack.attackerID;
            attack.attackItems.ForEach(item => item.damages.RemoveAll(blow => !IsTaken(new(visitor, attacker, blow) { Damage = item.skill?.step ?? 0 })));
            attack.attackItems.RemoveAll(item => item.damages.Count == 0);
            if (attack.attackItems.Count > 0)
            {
                shown.attackInfo.Add(attack);
            }
        }
        if (shown.attackInfo.Count > 0)
        {
            visitor.Room.Push(CS_CMD.CS_AREA_CMD_NORMAL_ATTACK_DAMAGE_PUSH, new() { areaNormalAttackDamagePush = shown });
        }
    }

    private bool IsTaken(Struck deed)
    {
        world.Tell(deed);
        return deed.IsTaken;
    }
}
