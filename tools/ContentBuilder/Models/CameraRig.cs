using System.Numerics;
using Engine;

namespace ContentBuilder;

/// <summary>The camera that rides with the hero: one state for each flight.</summary>
internal static class CameraRig
{
    private const string Eye = "camera";

    private static readonly string[] s_weapons = ["dadao", "fazhang", "shuangdao", "bow", "gongjian", "qiangdun"];

    public static ModelFile Build()
    {
        var model = new ModelFile();
        Assembly.Add(model, "rig", -1);
        int eye = Assembly.Add(model, Eye, 0, new(0, 1.25f, 4.6f));
        model.Nodes[eye].Rotation = Geometry.Rotation(4, 180, 0);
        model.Nodes[eye].Components.Add(("Camera", [("FieldOfView", "40"), ("Far", "400"), ("Depth", "1")]));
        model.Nodes[0].Components.Add(("Animator", []));
        var rest = new Vector3(0, 1.25f, 4.6f);
        List<AnimationState> states = [Flight("idle", 1, true, (0, rest)), Flight("male_knife_create_idle", 1, true, (0, rest))];
        foreach (string sex in (string[])["male", "female"])
        {
            // From near the weapon round to the front.
            states.AddRange(s_weapons.Select(weapon => Flight($"{sex}_{weapon}_create", 2.6f, false, (0, new(1.7f, 0.9f, 1.9f)), (0.9f, new(1.3f, 1.5f, 2.6f)), (2, new(0.2f, 1.35f, 4.1f)), (2.6f, rest))));
        }
        for (int series = 1; series <= 5; series++)
        {
            // Up from below in front of the hero, then over the field.
            states.Add(Flight($"wushuang{series}", 2.4f, false, (0, new(1.2f, 0.7f, 2.6f)), (0.8f, new(-1, 1, 3)), (1.3f, new(-3.4f, 2.4f, 1)), (2.4f, new(0, 4.6f, -7))));
        }
        model.States = states;
        return model;
    }

    /// <summary>A flight through some places, always looking at the hero's chest.</summary>
    private static AnimationState Flight(string name, float length, bool loop, params (float Time, Vector3 At)[] places)
    {
        var clip = new ClipBuilder(name, length, loop);
        foreach ((float time, Vector3 at) in places)
        {
            clip.Position(Eye, time, at).Rotation(Eye, time, Geometry.Look(new Vector3(0, 1, 0) - at));
        }
        return new(name, clip.Build());
    }
}
