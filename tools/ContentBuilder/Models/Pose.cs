namespace ContentBuilder;

/// <summary>The joints that a pose can set, each with up to three numbers.</summary>
internal enum Joint
{
    /// <summary>The whole body: pitch (forward), turn (right) and lean (left), like all joints of the trunk.</summary>
    Body, Waist, Chest, Neck, Head,

    /// <summary>Limbs: forward, away from the body, twist inwards.</summary>
    RArm, LArm, RLeg, LLeg,

    /// <summary>Elbows and knees bend by one angle.</summary>
    RElbow, LElbow, RKnee, LKnee,

    /// <summary>Hands: weapon along the arm, sideways, twist. Feet: toes up from flat.</summary>
    RHand, LHand, RFoot, LFoot,

    /// <summary>Metres: the body beside its place (x), the feet above the ground (y), the body ahead of its place (z).</summary>
    Shift,

    /// <summary>Metres: where the figure itself has gone (right, up, forward).</summary>
    Go,

    /// <summary>Degrees: how far air blows cape and hair back, how far they sway, and how far the cape's end lies back on what is below it.</summary>
    Wind,
}

/// <summary>A posture as joint angles in degrees; all zero is standing straight with hanging arms.</summary>
internal sealed class Pose
{
    public static readonly int JointCount = Enum.GetValues<Joint>().Length;

    /// <summary>What can touch the ground: a bone, a place beside it, and how far that reaches down.</summary>
    private static readonly (int Bone, Vector3 Beside, float Reach)[] s_soles =
    [
        .. from side in (int[])[-1, 1]
           from point in ((string, Vector3, float)[])[("Foot", new(0, -0.1f, -0.05f), 0), ("Foot", new(0, -0.1f, 0.14f), 0), ("Calf", default, 0.07f),
               ("Hand", new(0, -0.06f, 0), 0.03f)]
           select (Humans.Skeleton.IndexOf(Humans.Of(side, point.Item1)), point.Item2, point.Item3),
        (Humans.Skeleton.IndexOf(Humans.Hips), default, 0.13f), (Humans.Skeleton.IndexOf(Humans.Chest), new(0, 0.1f, 0), 0.13f),
        (Humans.Skeleton.IndexOf(Humans.Head), new(0, 0.13f, 0), 0.15f),
    ];

    private readonly Vector3[] _joints = new Vector3[JointCount];

    public Pose()
    {
    }

    public Pose(Pose other) => other._joints.CopyTo(_joints, 0);

    public Vector3 this[Joint joint]
    {
        get => _joints[(int)joint];
        set => _joints[(int)joint] = value;
    }

    /// <summary>This posture with left and right exchanged.</summary>
    public Pose Mirrored()
    {
        var mirrored = new Pose(this);
        foreach (var trunk in (Joint[])[Joint.Body, Joint.Waist, Joint.Chest, Joint.Neck, Joint.Head])
        {
            var angles = this[trunk];
            mirrored[trunk] = new(angles.X, -angles.Y, -angles.Z);
        }
        foreach ((var right, var left) in ((Joint, Joint)[])[(Joint.RArm, Joint.LArm), (Joint.RLeg, Joint.LLeg), (Joint.RElbow, Joint.LElbow),
            (Joint.RKnee, Joint.LKnee), (Joint.RHand, Joint.LHand), (Joint.RFoot, Joint.LFoot)])
        {
            (mirrored[right], mirrored[left]) = (this[left], this[right]);
        }
        var shift = this[Joint.Shift];
        mirrored[Joint.Shift] = new(-shift.X, shift.Y, shift.Z);
        return mirrored;
    }

    /// <summary>Turns the angles into the place of the body and the turn of every bone, with the lowest point on the ground.</summary>
    public void Solve(Span<BonePose> bones)
    {
        var skeleton = Humans.Skeleton;
        for (var i = 0; i < bones.Length; i++)
        {
            (_, var parent, var at, _) = skeleton.Bones[i];
            bones[i] = new(parent < 0 ? at : at - skeleton.Bones[parent].At, Quaternion.Identity, Vector3.One);
        }
        var body = this[Joint.Body];
        Set(bones, "Bip001", Geometry.Rotation(body));
        Set(bones, Humans.Waist, Geometry.Rotation(this[Joint.Waist]));
        Set(bones, Humans.Chest, Geometry.Rotation(this[Joint.Chest]));
        Set(bones, Humans.Neck, Geometry.Rotation(this[Joint.Neck]));
        Set(bones, Humans.Head, Geometry.Rotation(this[Joint.Head]));
        Limbs(bones, 1, this[Joint.RArm], this[Joint.RElbow].X, this[Joint.RHand], this[Joint.RLeg], this[Joint.RKnee].X, this[Joint.RFoot].X);
        Limbs(bones, -1, this[Joint.LArm], this[Joint.LElbow].X, this[Joint.LHand], this[Joint.LLeg], this[Joint.LKnee].X, this[Joint.LFoot].X);
        Cloth(bones);
        Ground(bones);
    }

    private static void Limbs(Span<BonePose> bones, int side, Vector3 arm, float elbow, Vector3 hand, Vector3 leg, float knee, float foot)
    {
        Set(bones, Humans.Of(side, "UpperArm"), Limb(arm, side));
        // Shoulders follow arms that are raised high.
        var raised = MathF.Max(0, MathF.Max(arm.X, arm.Y) - 70);
        Set(bones, Humans.Of(side, "Clavicle"), Geometry.Rotation(0, 0, side * raised * 0.2f));
        Set(bones, Humans.Of(side, "Forearm"), Geometry.Rotation(-elbow, 0, 0));
        Set(bones, Humans.Of(side, "Hand"), Geometry.Rotation(hand.X, -side * hand.Z, side * hand.Y));
        Quaternion thigh = Limb(leg, side), calf = Geometry.Rotation(knee, 0, 0);
        Set(bones, Humans.Of(side, "Thigh"), thigh);
        Set(bones, Humans.Of(side, "Calf"), calf);
        // The sole stays level unless the pose turns it.
        var above = bones[0].Rotation * thigh * calf;
        var ahead = Vector3.Transform(Vector3.UnitZ, above);
        var upright = Vector3.Transform(Vector3.UnitY, bones[0].Rotation).Y > 0.5f;
        var level = upright ? Quaternion.Inverse(above) * Geometry.Rotation(0, Geometry.Yaw(ahead), 0) : Geometry.Rotation(35, 0, 0);
        Set(bones, Humans.Of(side, "Foot"), level * Geometry.Rotation(-foot, 0, 0));
        Set(bones, Humans.Of(side, "Toe0"), Geometry.Rotation(MathF.Min(0, foot) * 0.6f, 0, 0));
    }

    private static Quaternion Limb(Vector3 angles, int side) =>
        Geometry.Rotation(-angles.X, 0, 0) * Geometry.Rotation(0, 0, side * angles.Y) * Geometry.Rotation(0, -side * angles.Z, 0);

    private void Cloth(Span<BonePose> bones)
    {
        Vector3 right = this[Joint.RLeg], left = this[Joint.LLeg];
        var (wind, sway, spread) = (this[Joint.Wind].X, this[Joint.Wind].Y, this[Joint.Wind].Z);
        Set(bones, Humans.Front, Geometry.Rotation(-MathF.Max(0, MathF.Max(right.X, left.X)) * 0.9f, 0, 0));
        var behind = (MathF.Max(0, -MathF.Min(right.X, left.X)) * 0.9f) + (wind * 0.25f);
        Set(bones, Humans.Back, Geometry.Rotation(behind, 0, 0));
        Set(bones, Humans.Skirt[3], Geometry.Rotation(-right.X * 0.3f, 0, MathF.Max(0, right.Y) * 0.8f));
        Set(bones, Humans.Skirt[2], Geometry.Rotation(-left.X * 0.3f, 0, -MathF.Max(0, left.Y) * 0.8f));
        var bent = this[Joint.Body].X + this[Joint.Waist].X + this[Joint.Chest].X;
        var hang = Math.Clamp(-bent * 0.8f, -60, 20);
        // A leg that is stretched back lifts the cape, as it does the skirt below it.
        var lifted = (behind * 0.65f) - this[Joint.Waist].X - this[Joint.Chest].X;
        var cape = MathF.Max(hang + (wind * 0.7f) + sway, lifted);
        // On a bent back it lies, and only hangs from there.
        var lying = MathF.Max(cape, 0);
        Set(bones, Humans.Cape, Geometry.Rotation(lying, 0, sway * 0.5f));
        Set(bones, Humans.CapeEnd, Geometry.Rotation((wind * 0.5f) - sway + cape - lying + spread, 0, -sway * 0.6f));
        Set(bones, Humans.Hair, Geometry.Rotation(Math.Clamp(-(bent + this[Joint.Head].X) * 0.6f, -40, 20) + (wind * 0.6f) + sway, 0, sway));
    }

    private void Ground(Span<BonePose> bones)
    {
        var skeleton = Humans.Skeleton;
        Span<Matrix4x4> places = stackalloc Matrix4x4[bones.Length];
        for (var i = 0; i < bones.Length; i++)
        {
            var own = Matrix4x4.CreateFromQuaternion(bones[i].Rotation) * Matrix4x4.CreateTranslation(bones[i].Position);
            var parent = skeleton.Bones[i].Parent;
            places[i] = parent < 0 ? own : own * places[parent];
        }
        var lowest = float.MaxValue;
        foreach ((var bone, var beside, var reach) in s_soles)
        {
            lowest = MathF.Min(lowest, Vector3.Transform(beside, places[bone]).Y - reach);
        }
        var shift = this[Joint.Shift];
        bones[0].Position += new Vector3(shift.X, shift.Y - lowest, shift.Z);
    }

    private static void Set(Span<BonePose> bones, string name, Quaternion rotation) => bones[Humans.Skeleton.IndexOf(name)].Rotation = rotation;
}
