namespace ContentBuilder;

/// <summary>The die of the guild's tower. Each throw ends with its number on top.</summary>
internal static class TowerDie
{
    private const string Name = "monster/tower_die", Bone = "die";
    private const float Half = 0.45f, Seconds = 1.6f;

    /// <summary>The states that throw a one to a six, and the angles that bring that face up.</summary>
    private static readonly (string State, Vector3 Angles)[] s_faces =
    [
        ("dongzuo2", default), ("dongzuo1", new(90, 0, 0)), ("dongzuo5", new(0, 0, 90)), ("dongzuo3", new(0, 0, -90)), ("dongzuo6", new(-90, 0, 0)),
        ("dongzuo4", new(180, 0, 0)),
    ];

    public static void Build(Output to)
    {
        var bones = new Skeleton().Add(Bone, "", default, Vector3.UnitY);
        var shape = new Shape(bones).On(Bone).Box(0xf6ecd6, new(0, -Half, 0), new(2 * Half));
        for (var number = 1; number <= 6; number++)
        {
            var side = Quaternion.Inverse(Turn(s_faces[number - 1].Angles));
            foreach (var pip in Pips(number))
            {
                var radius = number == 1 ? 0.16f : 0.085f;
                shape.Ball(number is 1 or 4 ? 0xb23a2au : 0x2a1d14u, Vector3.Transform(new(pip.X * 0.24f, Half, pip.Y * 0.24f), side),
                    Vector3.Abs(Vector3.Transform(new(radius, 0.02f, radius), side)), 6, 10);
            }
        }
        var model = Assembly.Creature(shape, Name, bones, 1, 0, []);
        model.States =
        [
            Resting("dingge", 0),
            .. Enumerable.Range(0, 6).Select(Thrown),
            .. Enumerable.Range(0, 6).Select(face => Resting($"dongzuo_dingge0{face + 1}", face)),
        ];
        ModelParts.WriteBeast(to, Name, model);
    }

    private static IEnumerable<Vector2> Pips(int number) =>
        ((Vector2[])[new(1, 1), new(1, -1), new(1, 0)]).Take(number / 2).SelectMany(pip => (Vector2[])[pip, -pip]).Concat(number % 2 == 1 ? [default] : []);

    private static Quaternion Turn(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(float.DegreesToRadians(degrees.Y), float.DegreesToRadians(degrees.X), float.DegreesToRadians(degrees.Z));

    private static Quaternion Lying(int face) => Turn(new(0, 25, 0)) * Turn(s_faces[face].Angles);

    private static AnimationState Resting(string state, int face) =>
        new(state, new ClipBuilder(state, 0.1f).Rotation(Bone, 0, Lying(face)).Position(Bone, 0, default).Build());

    private static AnimationState Thrown(int face)
    {
        const int Keys = 40;
        var clip = new ClipBuilder(s_faces[face].State, Seconds) { Smooth = false };
        for (var key = 0; key <= Keys; key++)
        {
            float done = key / (float)Keys, left = (1 - done) * (1 - done);
            clip.Rotation(Bone, done * Seconds, Quaternion.CreateFromAxisAngle(Vector3.Normalize(new(1, 0.4f, 0.7f)), left * 16) * Lying(face))
                .Position(Bone, done * Seconds, new(-0.8f * left, 2.2f * left * MathF.Abs(MathF.Sin(done * 4 * MathF.PI)), 0));
        }
        return new(s_faces[face].State, clip.Build());
    }
}
