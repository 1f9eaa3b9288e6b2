using tools.MapData;

namespace Client;

/// <summary>A gate between two sections of a level. It opens when its pass begins, and closes behind the hero.</summary>
public sealed class SceneDoor(ReqMapItem item) : SceneProp(item)
{
    public const string Shut = "Shut";

    private static readonly string[] s_styles = ["Door", "BossDoor", "DoorInvisible", "Door_chang", "Door_duan", "Door_guiyu", "BossDoor_guiyu"];

    private readonly int _style = item.m_level, _pass = item.m_pass, _batch = item.m_batch;

    /// <summary>Kept apart from the model, which may come later.</summary>
    private bool _isOpen;

    public bool isPassed { get; private set; }

    public override string resPath => s_styles.ElementAtOrDefault(_style) is { } name ? $"Assets/Dornik/Resources/Prefab/MapElement/{name}.prefab" : "";

    public override bool isUpdate => isPassed && !MapMgr.Instance.CurrentMapIsOnlion;

    private string? SpikeName => _style switch { 3 => "dici02", 4 => "dici01", _ => null };

    private Animator? Spikes => SpikeName is { } name ? Model?.FindDeep($"changjiing@{name}_mo")?.Get<Animator>() : null;

    public override void HandleColliderEnter(Collider collider, Node sourceObject)
    {
        if (collider.Node.Tag == "Player" && !isPassed)
        {
            LevelDoor();
        }
    }

    /// <summary>A leap or a pull can carry somebody back through the closed door, and then the fight could never end: he is put before it again.</summary>
    public override void Update()
    {
        if (Model is { IsDestroyed: false } door)
        {
            KeepIn(door, ActorManager.PlayerType);
            KeepIn(door, ActorManager.NPCType);
        }
    }

    /// <summary>The hero has passed.</summary>
    public void LevelDoor()
    {
        isPassed = true;
        Show(false);
        RaiseSpikes();
        foreach (var sparks in Model?.FindDeep("Fx_Fence_close")?.GetAllBelow<ParticleSystem>() ?? [])
        {
            sparks.Rewind();
            sparks.Play();
        }
        EventSys.Instance.AddEventNow(Event.ScenePassDoor, _pass);
    }

    public void OpenDoor()
    {
        Show(true);
        Spikes?.SetBool(Shut, true);
    }

    protected override void OnEnable()
    {
        isPassed = false;
        Place(isTouchable: false);
        foreach (var name in (string[])["Cube", "Cube1", "Cube2"])
        {
            Model?.FindDeep(name)?.GetOrAdd<ScenePropTrigger>().m_scenProp = this;
        }
        if (_isOpen)
        {
            OpenDoor();
            return;
        }
        Show(false);
        if (_pass != 1 || _batch != 1)
        {
            RaiseSpikes();
        }
    }

    private static void KeepIn(Node door, int type)
    {
        const float HalfWidth = 5.5f, Deep = 3, Clear = 1;
        var actors = ActorManager.Instance.GetActorByType(type);
        for (var i = 0; i < actors?.Count; i++)
        {
            if (actors[i] is SceneActor { m_IsActive: true, viewComponent: var view }
                && Vector3.Dot(view.position - door.Position, door.Forward) is > 0 and < Deep and var beyond
                && MathF.Abs(Vector3.Dot(view.position - door.Position, door.Right)) < HalfWidth)
            {
                view.position -= door.Forward * (beyond + Clear);
            }
        }
    }

    private void RaiseSpikes()
    {
        Spikes?.SetBool(Shut, false);
        Spikes?.Play($"{SpikeName}_kaiqi");
    }

    private void Show(bool isOpen)
    {
        _isOpen = isOpen;
        Model?.Get<BoxCollider>()?.IsTrigger = isOpen;
        Model?.FindDeep("Fx_Fence_open")?.SetActive(isOpen);
        Model?.FindDeep("Fx_Fence_close")?.SetActive(!isOpen);
    }
}
