using System.Numerics;
using Engine;
using tarvo_resource;

namespace Client.Tests;

public sealed class MindTests(ClientFixture client) : TownTests(client)
{
    private const int Fields = 113, FirstDungeon = 1010201, Swordsman = 417104;

    private static Vector3 HeroPlace => Hero!.viewComponent.position;

    [Theory]
    [InlineData(417101, 417040)]
    [InlineData(Swordsman, 417001)]
    [InlineData(417105, 417020)]
    [InlineData(417121, 417041)]
    [InlineData(417130, 417021)]
    [InlineData(417140, 417003)]
    [InlineData(417141, 417061)]
    [InlineData(417142, 417011)]
    [InlineData(417143, 417032)]
    [InlineData(417144, 417050)]
    public void A_monster_comes_into_reach_hurts_the_hero_and_works_through_its_order(int id, int lateSkill)
    {
        EnterDungeon();
        List<int> casts = [];
        var (monster, hero) = (Dummies.Stage(id, 7)!, Hero!.attributeComponent.creatureData);
        Action<PlayAttackEvent> note = cast => casts.Add(cast.m_CurrentCombo.m_id);
        monster.RegisterComponentEvent(note);
        Until(() => casts.Contains(lateSkill) && hero.m_currentHP < hero.m_maxHP);
        monster.UnRegisterComponentEvent(note);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void The_hero_fights_by_himself_with_each_weapon(int series)
    {
        EnterDungeon();
        Hero!.SendActorComponentEvent(new ActorChangeWeaponEvent(new() { weapon = 890000 + (series * 1000) }));
        PSkillSys.Instance.RefreshData(PSkillSys.Instance.m_weaponList, null, series);
        var foes = ((int[])[Swordsman, 417105, 417120]).Select((id, i) => Dummies.Stage(id, 6, (2 * i) - 2)!.attributeComponent.creatureData).ToList();
        Hero.SendActorComponentEvent(new ActorAIEvent(true));
        Until(() => foes.TrueForAll(foe => foe.m_currentHP <= 0), 90);
    }

    [Fact]
    public void A_field_monster_turns_on_who_strikes_it_goes_home_and_returns_after_death()
    {
        GoHunting();
        ResRTMonsterID key = new() { type = 2, id = 417201 };
        Until(() => RealTimeMonsterSys.Instance.GetRTCretureByID(2, key) != null);
        var boar = RealTimeMonsterSys.Instance.GetRTCretureByID(2, key)!;
        var (home, life, start) = (boar.viewComponent.position, boar.m_SerialID, HeroPlace);
        Hero!.viewComponent.position = home + new Vector3(0, 0, -8);
        Until(() => boar.StateType == ActorStateType.Move);

        boar.SendActorComponentEvent(new HitEvent(false, 0, false, Hero));
        Until(() => boar.StateType == ActorStateType.Skill);
        Hero.viewComponent.position = start with { Z = home.Z - 24 };
        Until(() => boar.StateType == ActorStateType.Idle && Vector3.Distance(boar.viewComponent.position, home) < 4.5f);

        Hero.viewComponent.position = home + new Vector3(0, 0, -4);
        Hero.SendActorComponentEvent(new ActorAIEvent(true));
        Until(() => RealTimeMonsterSys.Instance.GetRTCretureByID(2, key) == null);
        Hero.SendActorComponentEvent(new ActorAIEvent(false));
        Until(() => RealTimeMonsterSys.Instance.GetRTCretureByID(2, key) is { } next && next.m_SerialID != life);
    }

    [Fact]
    public void A_walker_who_is_clicked_twice_walks_on_after_the_talk()
    {
        Enter("veteran");
        Hero!.viewComponent.position = new(0, HeroPlace.Y, -8);
        var boy = SceneSys.Instance.GetRangeActors(Hero, 30).Single(actor => actor.attributeComponent.sceneTableData?.m_sceneNPC?.ID == 1006);
        Until(() => boy.StateType == ActorStateType.Move);
        boy.SendActorComponentEvent(default(ActorClickEvent));
        boy.SendActorComponentEvent(default(ActorClickEvent));
        Until(() => boy.StateType == ActorStateType.Idle);
        EventSys.Instance.AddEventNow(EEventType.CloseNPCTalk);
        Until(() => boy.viewComponent.position.X > 7);
        Until(() => boy.viewComponent.position.X < -6);
    }

    /// <summary>There the client alone decides what a blow does.</summary>
    private void EnterDungeon()
    {
        Enter("veteran");
        Skip(TimeSpan.FromSeconds(2));
        MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(FirstDungeon, false), null, false);
        Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState && HandleLoadingWindow.m_loadingOver);
        _client.Frames(200, 0.05);
    }

    private void GoHunting()
    {
        Enter("veteran");
        Skip(TimeSpan.FromSeconds(2));
        Gm($"map {Fields}");
        Until(() => MapMgr.Instance.CurrentMapID == Fields && Scenes.Active.Name == MapMgr.FindMap(Fields)!.clientFileName && IsInTown);
        Settle();
        Hero!.viewComponent.position = HeroPlace with { X = 0, Z = -112 };
        Hero.viewComponent.Face(Vector3.UnitZ);
    }
}
