/*
 * Prepares players, with extras for the hero. PreBuild adds the components before the life begins;
 * Build marks the model and gives it a camera node and a navigation agent where they are needed;
 * Destroy removes the components. Build uses the actor's gameObject without a check, so the model
 * must be there before it is called.
 */
namespace Client;

public sealed class PlayerBuilder : IActorBuilder
{
    private const string PlayerTag = "Player";
    private const string MoveCameraRig = ResourcePathConst.PLAYER_HERO_PATH + "yundongjingtou.prefab";
    private const string MoveCameraNode = "yunjing";

    private static readonly PlayerBuilder Self = new();

    public static PlayerBuilder GetInstance() => Self;

    public void PreBuild(BaseSceneActor actor, object data)
    {
        actor.AddActorComponent(new ActorPlayerComponent());
        if (data is CreatePlayerParam { m_IsHero: true })
        {
            actor.AddActorComponent(new ActorDealForHeroComponent());
        }
    }

    public void Build(BaseSceneActor actor)
    {
        var model = actor.gameObject!;
        model.Tag = PlayerTag;
        model.Layer = LayerConstants.Player;
        // Looking for the node first keeps a repeated Build on the same model from adding a second
        // camera.
        if (actor.m_IsHero && model.Find(MoveCameraNode) == null)
        {
            AddMoveCamera(model);
        }
        var player = (SceneActor)actor;
        // The hero gets an agent on every map; anyone else only if he stands for no collection
        // item and the map or his ImageFlag calls for one.
        if (actor.m_IsHero || (player.attributeComponent.sceneTableData?.m_sceneColliection == null && CheckNeedAddNavMeshAgent(player)))
        {
            var agent = model.GetOrAdd<NavAgent>();
            agent.Radius = Constants.DEFAULT_NAVMESH_AGENT_RADIUS;
            // The agent starts disabled, and a repeated Build disables it again, so whoever wants
            // a path must enable it.
            agent.Enabled = false;
        }
    }

    public void Destroy(BaseSceneActor actor)
    {
        actor.RemoveActorComponent<ActorCreatureComponent>();
        if (actor.m_IsHero)
        {
            actor.RemoveActorComponent<ActorDealForHeroComponent>();
        }
    }

    /// <summary>Whether a player who is not the hero finds ways of his own.</summary>
    public static bool CheckNeedAddNavMeshAgent(SceneActor actor) =>
        actor.ImageFlag || MapMgr.Instance.isSingleJingZhouBattle()
        || MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_SingleArena or enPworldMapType.enPworldMapType_SingleHorseRace;

    /// <summary>The camera of scripted moves hangs on the hero.</summary>
    private static void AddMoveCamera(Node model)
    {
        // The empty node is attached before the rig is requested, so a later Build finds it even
        // if the rig never comes.
        Node place = new(MoveCameraNode);
        place.SetParent(model, keepWorld: false);
        GameActorManager.ThisInstance.OtherInstancePool.CreateInstance(MoveCameraRig, (rig, _, _, _, _) =>
        {
            if (rig?.m_GameObject is { } node)
            {
                node.SetParent(place, keepWorld: false);
                place.GetOrAdd<MoveCameraEvent>().Init(model);
            }
        }, null, true);
    }
}
