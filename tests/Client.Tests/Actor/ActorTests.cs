using Engine;
using tarvo;

namespace Client.Tests;

/// <summary>Actors in an empty scene, with the real models.</summary>
public sealed class ActorTests : IDisposable
{
    private const long Hero = 77;
    private readonly ClientFixture _client;

    public ActorTests(ClientFixture client)
    {
        _client = client;
        client.StartAllSystems();
        CAccMgr.Instance.RID = Hero;
        Manager.m_EnableStreamLoading = true;
        Enter(Hero, 0);
    }

    private static GameActorManager Manager => GameActorManager.ThisInstance;

    public void Dispose()
    {
        Manager.ClearAll(true);
        Manager.m_EnableStreamLoading = false;
        CAccMgr.Instance.RID = 0;
    }

    [Fact]
    public void Models_come_and_go_with_the_distance()
    {
        List<string> told = [];
        var player = Enter(2, 40);
        Manager.ActorInstEvent.RegisterHandler(Tell);
        Manager.ActorUnInstEvent.RegisterHandler(Tell);
        Manager.ActorInSightEvent.RegisterHandler(Tell);
        _client.Frames(60);
        Assert.Null(player.gameObject);

        Walk(player, 30);
        Assert.False(player.gameObject!.Active);
        Walk(player, 20);
        Assert.True(player.gameObject!.Active);
        Assert.Equal("Player", player.gameObject.Tag);
        Walk(player, 51);
        Assert.Null(player.gameObject);
        Assert.Equal(["Instantiated", "Instantiated sight", "Created"], told);

        Manager.ActorInstEvent.UnRegisterHandler(Tell);
        Manager.ActorUnInstEvent.UnRegisterHandler(Tell);
        Manager.ActorInSightEvent.UnRegisterHandler(Tell);

        void Tell(BaseSceneActor actor)
        {
            if (actor == player)
            {
                told.Add(actor.State + (actor.mIsInSight ? " sight" : ""));
            }
        }
    }

    [Fact]
    public void Whoever_leaves_is_gone_and_his_id_is_free()
    {
        var first = Enter(3, 10);
        Assert.Same(first, Enter(3, 12));
        Assert.Equal(12, first.viewComponent.position.Z, 0.01f);
        Assert.Null(Manager.CreateMonster(new() { m_SerialID = 3 }));

        Manager.Destroy(3, false);
        Assert.Equal(BaseSceneActor.LifeState.Dying, Manager.GetActorByID(3)!.State);
        _client.Frames();
        Assert.Null(Manager.GetActorByID(3));
        Assert.IsType<NPCActor>(Manager.CreateMonster(new() { m_SerialID = 3 }));
    }

    [Fact]
    public void A_model_that_comes_late_finds_no_other_owner()
    {
        Manager.m_EnableStreamLoading = false;
        Enter(4, 5);
        Manager.Destroy(4, true);
        var heir = Enter(5, 5);
        _client.Until(() => heir.gameObject != null);
        _client.Frames(30);
        Assert.Equal(1, Manager.GetActorRoot(ActorManager.PlayerType)!.Children.Count(model => model.Name.EndsWith("_5")));
        Assert.DoesNotContain(Manager.GetActorRoot(ActorManager.PlayerType)!.Children, model => model.Name.EndsWith("_4"));
    }

    private static PlayerActor Enter(long id, float distance) => Manager.OnCreatePlayer(new()
    {
        m_ID = id,
        m_name = $"Player {id}",
        m_avatar = 101,
        m_sex = Sex.Male,
        m_level = 10,
        m_pos = new(0, 0, distance),
        m_areaInfo = new() { m_currentHP = 100, m_property = new() { max_hp = 100, move_speed = 5000, move_speed_mul = 1000 } },
    })!;

    /// <summary>Puts a player somewhere and gives his model the time to come or go.</summary>
    private void Walk(PlayerActor player, float distance)
    {
        player.viewComponent.position = new(0, 0, distance);
        _client.Frames(90);
    }
}
