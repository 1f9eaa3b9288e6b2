/*
 * Show builds the whole scene: it copies the map into the world, sets the hero and the people on
 * it, hangs a FollowEye on the camera and wires the buttons to the Warrior. Subclasses supply what
 * differs through the abstract members. The map has to come first, because On finds heights with a
 * ray cast down from 100 and answers 0 where it hits nothing.
 */
namespace Gallery.Land;

/// <summary>A map of the game with a warrior to run over it, by keys, by clicks on the ground and by code.</summary>
public abstract class Walk : Case
{
    private static readonly Color s_gold = new(1, 0.85f, 0.45f), s_white = new(0.95f, 0.95f, 0.9f);

    public override float Seconds => 3;

    /// <summary>The scene, without its folder.</summary>
    private protected abstract string Map { get; }

    private protected abstract Vector2 Start { get; }

    private protected abstract (string Model, string Moves, string Weapon, string Name) Hero { get; }

    /// <summary>A place to run to by a button, and its name.</summary>
    private protected abstract (string Name, Vector2 Place) Goal { get; }

    private protected abstract void AddPeople(Cast cast, Node world);

    public override void Show(Stage stage)
    {
        var world = stage.World;
        // The stage's world must hold a node of this name, or Show fails here.
        world.Find("sun")!.DestroyNow();
        Cast cast = new();
        cast.Load("Scenes/" + Map)?.Copy(world);
        var hero = cast.Add(world, "Player/Hero/" + Hero.Model, Hero.Moves, On(Start.X, Start.Y), Hero.Name, s_gold, Hero.Weapon);
        var warrior = hero.Add<Warrior>();
        warrior.Dust = AddDust(hero);
        AddPeople(cast, world);

        var eye = stage.Eye.Node.Add<FollowEye>();
        eye.Target = hero;
        stage.Eye.FieldOfView = 50;
        stage.Eye.Clear = CameraClear.Sky;
        // What the warrior answers to a click on the ground appears through the stage.
        warrior.Answered = stage.Say;

        // Runs in step with names: the index of the clicked name picks the state, so "Strike" at 2
        // plays "attack01". Keep both in the same order and length.
        string[] acts = ["greet", "victory", "attack01", "skill03"];
        string[] names = ["Greet", "Show off", "Strike", "Whirl"];
        for (var i = 0; i < acts.Length; i++)
        {
            stage.Button(names[i], -330 + (i * 165), -290, 150, 50, i < 2 ? "button_jade" : "button_red");
        }
        stage.Button(Goal.Name, 350, -290, 180, 50, "button_gold");
        stage.OnClick(name =>
        {
            var act = Array.IndexOf(names, name);
            if (act >= 0)
            {
                warrior.Act(acts[act]);
            }
            else
            {
                // Reached by a name that is not in the list, which here is the goal's button.
                warrior.Go(On(Goal.Place.X, Goal.Place.Y));
            }
        });
        stage.Say("W A S D or a click on the ground: run    drag: look round    wheel: nearer");
    }

    /// <summary>
    /// Clicks the middle of the goal's button, so these numbers must follow its place in Show.
    /// </summary>
    public override void Play(Hand hand) => hand.Click(350, -290);

    /// <summary>A place on the ground.</summary>
    private protected static Vector3 On(float x, float z) =>
        new(x, Physics.Ray(new(x, 100, z), -Vector3.UnitY, out var hit, triggers: false) ? hit.Point.Y : 0, z);

    /// <summary>
    /// One model name serves for both the figure and its moves. The node is returned so that
    /// callers can add to it, as with a Stroller.
    /// </summary>
    private protected static Node AddPerson(Cast cast, Node world, string model, float x, float z, string name, float yaw = 0)
    {
        var person = cast.Add(world, "monster/" + model, "Monster/" + model, On(x, z), name, s_white);
        person.Angles = new(0, yaw, 0);
        return person;
    }

    /// <summary>Dust under the feet.</summary>
    private static ParticleSystem AddDust(Node hero)
    {
        // A child of the hero, so it goes where he goes; Warrior turns its emission on while he
        // runs and off when he stops.
        var dust = new Node("dust", hero) { LocalPosition = new(0, 0.08f, 0), LocalAngles = new(-90, 0, 0) }.Add<ParticleSystem>();
        dust.Rate = 16;
        dust.Life = 0.8f;
        dust.StartSize = 0.22f;
        dust.EndSize = 3;
        dust.StartSpeed = 0.5f;
        dust.StartColor = new(0.85f, 0.76f, 0.58f, 0.55f);
        // Same colour with no opacity, so the dust fades without changing its hue.
        dust.EndColor = new(0.85f, 0.76f, 0.58f, 0);
        dust.Spread = 60;
        dust.Drag = 0.6f;
        return dust;
    }
}
