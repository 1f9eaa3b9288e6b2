/*
 * Lays out one fixed human skeleton, standing with its feet near y = 0 and facing +z. Bone names
 * are constants or come from Of, so that the code that makes a bone and the code that refers to it
 * agree. Build runs once, when the class is initialised, and the result is shared through
 * Skeleton.
 */
namespace ContentBuilder;

/// <summary>The skeleton that all people share. Clothes made on it fit everyone, and so do animations.</summary>
internal static class Humans
{
    public const string Hips = "Bip001 Pelvis", Waist = "Bip001 Spine", Chest = "Bip001 Spine1", Neck = "Bip001 Neck", Head = "Bip001 Head",
        Hair = "Bip001 Ponytail1";
    public const string Front = "Bone_skirt_f", Back = "Bone_skirt_b", Cape = "Bone_cape1", CapeEnd = "Bone_cape2";

    /// <summary>The height of the foot's joint.</summary>
    public const float Ankle = 0.1f;

    private const float Shoulder = 0.185f, Hip = 0.095f;

    /// <summary>
    /// Must match the names that Build gives these four bones; the left and right ones are written
    /// out again there.
    /// </summary>
    public static readonly string[] Skirt = [Front, Back, "Bone_skirt_l", "Bone_skirt_r"];

    public static readonly Skeleton Skeleton = Build();

    /// <summary>A limb's bone on a side: 1 is the right, at +x, -1 the left.</summary>
    public static string Of(int side, string part) => $"Bip001 {(side > 0 ? "R" : "L")} {part}";

    /// <summary>
    /// Each bone is added after the parent it names. Below the shoulder and the hip a child starts
    /// where its parent ends: the upper arm stops at (0.235, 1.08, -0.005), just where the forearm
    /// begins. Move both points together, or a gap opens at the joint.
    /// </summary>
    private static Skeleton Build()
    {
        var bones = new Skeleton();
        bones.Add("Bip001", "", new(0, 0.9f, 0), new(0, 0.92f, 0));
        bones.Add(Hips, "Bip001", new(0, 0.9f, 0), new(0, 0.97f, 0));
        bones.Add(Waist, Hips, new(0, 0.98f, 0), new(0, 1.12f, 0));
        bones.Add(Chest, Waist, new(0, 1.14f, 0), new(0, 1.34f, 0));
        bones.Add(Neck, Chest, new(0, 1.37f, -0.005f), new(0, 1.43f, 0));
        bones.Add(Head, Neck, new(0, 1.44f, 0), new(0, 1.7f, 0));
        bones.Add(Hair, Head, new(0, 1.6f, -0.13f), new(0, 1.25f, -0.17f));
        bones.Add(Cape, Chest, new(0, 1.34f, -0.13f), new(0, 0.95f, -0.2f));
        bones.Add(CapeEnd, Cape, new(0, 0.95f, -0.2f), new(0, 0.4f, -0.28f));
        bones.Add(Front, Hips, new(0, 0.95f, 0.08f), new(0, 0.4f, 0.16f));
        bones.Add(Back, Hips, new(0, 0.95f, -0.08f), new(0, 0.4f, -0.16f));
        foreach (var side in (int[])[-1, 1])
        {
            // The side multiplies x alone, so the left half mirrors the right.
            bones.Add(side < 0 ? "Bone_skirt_l" : "Bone_skirt_r", Hips, new(side * 0.1f, 0.95f, 0), new(side * 0.19f, 0.4f, 0));
            bones.Add(Of(side, "Clavicle"), Chest, new(side * 0.05f, 1.33f, 0), new(side * Shoulder, 1.33f, 0));
            bones.Add(Of(side, "UpperArm"), Of(side, "Clavicle"), new(side * Shoulder, 1.325f, 0), new(side * 0.235f, 1.08f, -0.005f));
            bones.Add(Of(side, "Forearm"), Of(side, "UpperArm"), new(side * 0.235f, 1.08f, -0.005f), new(side * 0.265f, 0.86f, 0.015f));
            bones.Add(Of(side, "Hand"), Of(side, "Forearm"), new(side * 0.265f, 0.86f, 0.015f), new(side * 0.275f, 0.76f, 0.02f));
            // Both points are the same: a place on the hand, with no length.
            bones.Add(side < 0 ? "weaponNodeLeft" : "weaponNodeRight", Of(side, "Hand"), new(side * 0.272f, 0.79f, 0.03f), new(side * 0.272f, 0.79f, 0.03f));
            bones.Add(Of(side, "Thigh"), Hips, new(side * Hip, 0.88f, 0), new(side * 0.1f, 0.48f, 0.01f));
            bones.Add(Of(side, "Calf"), Of(side, "Thigh"), new(side * 0.1f, 0.48f, 0.01f), new(side * 0.1f, Ankle, -0.01f));
            bones.Add(Of(side, "Foot"), Of(side, "Calf"), new(side * 0.1f, Ankle, -0.01f), new(side * 0.105f, 0.03f, 0.1f));
            bones.Add(Of(side, "Toe0"), Of(side, "Foot"), new(side * 0.105f, 0.03f, 0.1f), new(side * 0.105f, 0.03f, 0.17f));
        }
        return bones;
    }
}
