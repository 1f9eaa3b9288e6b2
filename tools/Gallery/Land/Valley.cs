using System.Numerics;
using Engine;

namespace Gallery.Land;

/// <summary>A piece of land in mist, with a warrior who runs over it.</summary>
public sealed class Valley : Case
{
    private static readonly Color s_gold = new(1, 0.85f, 0.45f), s_white = new(0.95f, 0.95f, 0.9f);
    private static readonly Vector3 s_shrine = new(3.5f, 0, 24);

    public override float Seconds => 3;

    public override void Show(Stage stage)
    {
        Node world = stage.World;
        world.Find("sun")!.DestroyNow();
        Cast cast = new();
        cast.Load("Scenes/valley")?.Copy(world);
        Node hero = cast.Add(world, "Player/Hero/male_jingjia", "male_dadao", On(0, -6), "Zhao Yun", s_gold, "dadao_02_04");
        Warrior warrior = hero.Add<Warrior>();
        warrior.Dust = AddDust(hero);
        AddPeople(cast, world);

        FollowEye eye = stage.Eye.Node.Add<FollowEye>();
        eye.Target = hero;
        stage.Eye.FieldOfView = 50;
        stage.Eye.Clear = CameraClear.Sky;
        warrior.Answered = stage.Say;

        string[] acts = ["greet", "victory", "attack01", "skill03"];
        string[] names = ["Greet", "Show off", "Strike", "Whirl"];
        for (int i = 0; i < acts.Length; i++)
        {
            stage.Button(names[i], -330 + (i * 165), -290, 150, 50, i < 2 ? "button_jade" : "button_red");
        }
        stage.Button("To the shrine", 350, -290, 180, 50, "button_gold");
        stage.OnClick(name =>
        {
            int act = Array.IndexOf(names, name);
            if (act >= 0)
            {
                warrior.Act(acts[act]);
            }
            else
            {
                warrior.Go(s_shrine);
            }
        });
        stage.Say("W A S D or a click on the ground: run    drag: look round    wheel: nearer");
    }

    public override void Play(Hand hand) => hand.Click(350, -290);

    /// <summary>A place on the ground.</summary>
    private static Vector3 On(float x, float z) => new(x, Physics.Ray(new(x, 100, z), -Vector3.UnitY, out RayHit hit, triggers: false) ? hit.Point.Y : 0, z);

    private static void AddPeople(Cast cast, Node world)
    {
        cast.Add(world, "monster/npc_laoren", "Monster/npc_laoren", On(-3.5f, -2.5f), "Old Chen", s_white).Angles = new(0, 130, 0);
        cast.Add(world, "monster/npc_weibing", "Monster/npc_weibing", On(2.4f, 6.8f), "Bridge guard", s_white).Angles = new(0, 200, 0);
        Node girl = cast.Add(world, "monster/npc_guniang", "Monster/npc_guniang", On(4, -2), "Xiao Lan", s_white);
        girl.Add<Stroller>().Places = [On(-4, -4), On(5, 5), On(0, 22), On(4, -6)];
        Node farmer = cast.Add(world, "monster/npc_nongfu", "Monster/npc_nongfu", On(-5, 8), "Farmer Wu", s_white);
        farmer.Add<Stroller>().Places = [On(12, -5), On(-14, -2), On(2, 2)];
    }

    /// <summary>Dust under the feet.</summary>
    private static ParticleSystem AddDust(Node hero)
    {
        ParticleSystem dust = new Node("dust", hero) { LocalPosition = new(0, 0.08f, 0), LocalAngles = new(-90, 0, 0) }.Add<ParticleSystem>();
        (dust.Rate, dust.Life, dust.StartSize, dust.EndSize, dust.StartSpeed) = (16, 0.8f, 0.22f, 3, 0.5f);
        (dust.StartColor, dust.EndColor, dust.Spread, dust.Drag) = (new(0.85f, 0.76f, 0.58f, 0.55f), new(0.85f, 0.76f, 0.58f, 0), 60, 0.6f);
        return dust;
    }
}
