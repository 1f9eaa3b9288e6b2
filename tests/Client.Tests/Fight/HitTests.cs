/*
 * Strikes a staged dummy through AttackInfoHandle.DoSkillDamage, without casting a skill, and
 * checks what the blow does to its health, state and place. Each test begins with Stage, which
 * signs in and returns a dummy that is ready to be hit. Strike then delivers a row of the
 * ResDamage table, and the test runs frames until the dummy has gone or is Idle again. Position
 * and health live on the dummy, so a test that strikes repeatedly puts them back in between.
 */
namespace Client.Tests;

public sealed partial class HitTests(ClientFixture client) : TownTests(client)
{
    private const int PlainBlow = 9100000;

    [Fact]
    public void Two_deadly_hits_in_one_frame_kill_once_and_the_body_goes()
    {
        var dummy = Stage(Dummies.Small);
        var (serial, kills) = (dummy.m_SerialID, 0);
        // With one point of health left either blow is deadly, and no frame is run between the
        // two.
        Data(dummy).m_currentHP = 1;
        EventSys.Instance.AddHandler(Event.SceneActor_Killed, Count);
        Strike(Hero!, dummy, PlainBlow);
        Strike(Hero!, dummy, PlainBlow);
        Until(() => ActorManager.Instance.GetActorByID(serial) == null);
        // The handler sits on the shared EventSys, so it is taken off before the assertion can
        // throw.
        EventSys.Instance.RemoveHandleByEventType(Event.SceneActor_Killed, Count);
        Assert.Equal(1, kills);

        void Count() => kills++;
    }

    [Fact]
    public void Every_reaction_of_the_tables_ends_upright_on_the_ground()
    {
        var dummy = Stage(Dummies.Small);
        // One row stands for each HardType but 0 and 3. Rows with a buff are left out, and a row
        // without a small part fails the pattern.
        foreach (var row in TableLoader.Instance.All<ResDamage>().Where(row => row is { small.HardType: not (0 or 3), Buff.Count: 0 })
            .DistinctBy(row => row.small.HardType))
        {
            // A full bar lets the comparison below measure this row alone, and earlier rows can't
            // add up to a death.
            Data(dummy).m_currentHP = Data(dummy).m_maxHP;
            Strike(Hero!, dummy, row.ID);
            _client.Frames(2, 0.02);
            Assert.True(dummy.StateType == ActorStateType.Damage && Data(dummy).m_currentHP < Data(dummy).m_maxHP, $"{row.ID} is not felt");
            Until(() => dummy.StateType == ActorStateType.Idle);
            Assert.Equal(0, dummy.m_ActorController!.height);
            Assert.Equal(0, dummy.viewComponent.forward.Y, 3);
        }
    }

    [Fact]
    public void A_push_goes_as_far_at_any_frame_rate()
    {
        var dummy = Stage(Dummies.Small);
        var row = TableLoader.Instance.All<ResDamage>().Where(row => row.small?.HardType == (int)HitType.HT_BeatBack && row.Buff.Count == 0)
            .MaxBy(row => row.small.HardValue)!;
        var place = dummy.viewComponent.position;
        // Both runs last 0.1 in all: 12 frames of about 0.0083, or 2 of 0.05.
        var ways = Array.ConvertAll([12, 2], (int frames) =>
        {
            (dummy.viewComponent.position, Data(dummy).m_currentHP) = (place, Data(dummy).m_maxHP);
            Strike(Hero!, dummy, row.ID);
            // The blow is handled here, before the timed frames, so their length can't shift its
            // start.
            dummy.GetActorComponent<ActorAttackedComponent>()!.HandleDamage();
            _client.Frames(frames, 0.1 / frames);
            // The body follows a frame later.
            _client.Frames(1, 0.001);
            var way = Vector3.Distance(place, dummy.viewComponent.position);
            Until(() => dummy.StateType == ActorStateType.Idle);
            return way;
        });
        // Without this, two pushes that moved nobody would count as equal.
        Assert.True(ways[0] > 0.2f);
        Assert.Equal(ways[0], ways[1], 0.05f);
    }

    [Fact]
    public void Who_is_pulled_in_stops_before_the_attacker_and_a_blow_on_the_way_throws_him_back()
    {
        var dummy = Stage(Dummies.Small);
        var place = dummy.viewComponent.position;
        Strike(Hero!, dummy, Farthest(HitType.HT_NewAdsorption));
        Assert.InRange(Way(), 1, 1.4f);

        (dummy.viewComponent.position, Data(dummy).m_currentHP) = (place, Data(dummy).m_maxHP);
        Strike(Hero!, dummy, Farthest(HitType.HT_NewAdsorption));
        // Four frames of 0.033 make about 0.13, so the second blow meets him while he is still
        // being pulled.
        _client.Frames(4, 0.033);
        Strike(Hero!, dummy, Farthest(HitType.HT_BeatBack));
        Assert.InRange(Way(), 3, 5);

        static int Farthest(HitType kind) =>
            TableLoader.Instance.All<ResDamage>().Where(row => row.small?.HardType == (int)kind && row.Buff.Count == 0).MaxBy(row => row.small.HardValue)!.ID;

        // Waits for Damage first, because a dummy that has not reacted yet is still Idle and would
        // end the second wait at once.
        float Way()
        {
            Until(() => dummy.StateType == ActorStateType.Damage);
            Until(() => dummy.StateType == ActorStateType.Idle);
            return Vector3.Distance(Hero!.viewComponent.position, dummy.viewComponent.position);
        }
    }

    private static CreatureData Data(SceneActor actor) => actor.attributeComponent.creatureData;

    /// <summary>It can't miss.</summary>
    private static void Strike(SceneActor attacker, SceneActor target, int damage)
    {
        Data(attacker).SetValue(CreatureAttributeType.BuffAddHitRate, CreatureAttributeValueType.BuffEffect, 5);
        // The last argument is the damage id without its last digit: 9100000 gives 910000.
        CAttackedInfo hit = new(damage, [0, 0], 0, 1, 0, 0, 0, damage / 10) { m_attacker = attacker.attributeComponent };
        AttackInfoHandle.DoSkillDamage(attacker.viewComponent, target.viewComponent, attacker.viewComponent.EulerAngle,
            attacker.viewComponent.position, hit, 0);
    }

    private NPCActor Stage(int id)
    {
        Enter("veteran");
        Gm("nopets");
        ShenqiControlSys.Instance.last_fabao_attack_time_stamp = float.MaxValue;
        var dummy = Dummies.Stage(id, 3)!;
        Until(() => dummy.m_IsActive && dummy.m_animatorReady);
        Settle();
        return dummy;
    }
}
