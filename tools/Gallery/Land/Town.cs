using System.Numerics;
using Engine;

namespace Gallery.Land;

/// <summary>The town of the game's content, to walk through.</summary>
public sealed class Town : Case
{
    private static readonly Color s_gold = new(1, 0.85f, 0.45f), s_white = new(0.95f, 0.95f, 0.9f);

    public override float Seconds => 3;

    public override void Show(Stage stage)
    {
        // The town brings its own sun.
        if (stage.World.GetBelow<Light>() is { } lamp)
        {
            lamp.Enabled = false;
        }
        (new AssetLibrary(new FolderPack(Path.Combine(Skin.Folder, "Scenes"))).Load("zhucheng") as Node)?.Copy(stage.World);
        Cast cast = new();
        Node hero = cast.Add(stage.World, "Player/Hero/female_xiake", "female_shuangdao", new(0, 0.3f, -27), "Sun Li", s_gold, "shuangdao_02_03");
        hero.Add<Warrior>();
        cast.Add(stage.World, "monster/npc_weibing", "Monster/npc_weibing", new(-3, 0.2f, -18.5f), "Guard", s_white).Angles = new(0, 180, 0);
        cast.Add(stage.World, "monster/npc_shangren", "Monster/npc_shangren", new(-8.6f, 0.2f, -9), "Merchant Qian", s_white).Angles = new(0, 120, 0);
        cast.Add(stage.World, "monster/npc_xiaojie", "Monster/npc_xiaojie", new(3, 0.2f, -14), "Miss Su", s_white).Angles = new(0, 200, 0);

        FollowEye eye = stage.Eye.Node.Add<FollowEye>();
        (eye.Target, eye.Distance, eye.Pitch) = (hero, 10, 12);
        stage.Eye.FieldOfView = 50;
        stage.Eye.Clear = CameraClear.Sky;
        stage.Say("W A S D or a click on the ground: run    drag: look round    wheel: nearer");
    }
}
