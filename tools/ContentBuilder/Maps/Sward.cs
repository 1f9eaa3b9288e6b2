/*
 * Makes ten grass meshes and scatters them over a map. Patches lists each bloom as a wide mesh
 * followed by a small one, and Sow yields numbers into that list, so the two must keep the same
 * order: bloom 3 as a small patch is 3 * 2 + 1 = 7. Random numbers come from fixed seeds, so the
 * same land and the same room function give the same meadow.
 */
namespace ContentBuilder;

/// <summary>The tall grass and the flowers of a map: a few round patches, set down many times, in drifts and along the ways.</summary>
internal static class Sward
{
    private const float Wide = 2.7f, Small = 1;

    private static readonly uint[] s_blooms = [0, 0xfff6e0, 0xffd23c, 0xf2708f, 0xa98cf0];

    /// <summary>Wide and small in turn: plain grass, then with each of the flowers.</summary>
    public static Mesh[] Patches(uint grass) => [.. s_blooms.SelectMany(bloom => (Mesh[])[Patch(grass, bloom, Wide), Patch(grass, bloom, Small)])];

    /// <param name="land">Where it grows.</param>
    /// <param name="room">How far a place is from all that stands on the land.</param>
    public static IEnumerable<(int Patch, Vector3 At, Quaternion Turn)> Sow(Land land, Func<Vector2, float> room)
    {
        const float Every = 2.1f;
        // Each cell draws three numbers before anything is skipped, and a placed patch draws one
        // more for its turn. A changed condition below therefore moves all that is sown after it.
        var dice = new Random(1);
        var half = Vector2.Min(land.Size / 2, new(land.Rim.Start + 8)) - new Vector2(Wide);
        for (var row = 0; row * Every < half.Y * 2; row++)
        {
            for (var column = 0; column * Every < half.X * 2; column++)
            {
                var at = (new Vector2(column + dice.NextSingle(), row + dice.NextSingle()) * Every) - half;
                float drift = Land.Noise(at / 11) + (0.4f * Land.Noise(at / 4)) + land.Lush - 0.5f, free = land.Free(at), luck = dice.NextSingle();
                // Wide patches only start from cells where row and column are both even, which
                // leaves 4.2 between such cells; small ones fill in beside the ways.
                var isWide = row % 2 == 0 && column % 2 == 0 && drift > 0 && free > Wide;
                if (!(isWide || (free is > Small * 0.7f and < Wide + 1 && luck < land.Lush)) || room(at) < (isWide ? Wide : Small) * 0.8f)
                {
                    continue;
                }
                var height = land.HeightAt(at.X, at.Y);
                // The ground's normal from heights two apart; a Y above 0.85 means a slope below
                // about 32 degrees.
                var slope = Vector3.Normalize(new(land.HeightAt(at.X - 1, at.Y) - land.HeightAt(at.X + 1, at.Y), 2,
                    land.HeightAt(at.X, at.Y - 1) - land.HeightAt(at.X, at.Y + 1)));
                if (height > Land.Water + 0.3f && slope.Y > 0.85f)
                {
                    var bloom = Land.Noise((at / 8) + new Vector2(40)) + (luck * 0.5f) < 0.9f - land.Lush ? 0
                        : 1 + ((int)((Land.Noise(at / 17) + 1) * 5) % (s_blooms.Length - 1));
                    var tilt = Quaternion.Normalize(new(Vector3.Cross(Vector3.UnitY, slope), 1 + slope.Y));
                    // The random turn about the patch's own axis acts first, then the tilt lays it
                    // on the slope. It sits 0.03 deep so that its foot does not hover.
                    yield return ((bloom * 2) + (isWide ? 0 : 1), new(at.X, height - 0.03f, at.Y), tilt * Geometry.Rotation(0, dice.NextSingle() * 360, 0));
                }
            }
        }
    }

    private static Mesh Patch(uint grass, uint bloom, float radius)
    {
        var s = new Shape();
        var dice = new Random((int)bloom);
        var up = Vector3.UnitY;
        Vector3 Way(float angle) => new(MathF.Cos(angle), 0, MathF.Sin(angle));
        // A radius of 2.7 gives 40 + 21 = 61 tufts, a radius of 1 gives 18. The square root in
        // "far" spreads them evenly over the disc instead of crowding the middle.
        for (int tuft = 0, tufts = (int)(radius * 15) + (int)(radius * radius * 3); tuft < tufts; tuft++)
        {
            float far = MathF.Sqrt((tuft + 0.5f) / tufts), tall = (0.5f - (0.24f * far * far)) * (0.7f + (dice.NextSingle() * 0.6f));
            var root = (Way(tuft * 2.4f) * far * radius) + (Way(dice.NextSingle() * 7) * 0.2f);
            uint foot = Grain.Leaf | Palette.Mix(grass, 0x24583c, 0.24f), tip = Grain.Leaf | Palette.Mix(grass, 0xeef08c, 0.2f + (dice.NextSingle() * 0.4f));
            for (var blade = 0; blade < 4; blade++)
            {
                Vector3 way = Way((blade * 1.6f) + tuft), side = new Vector3(-way.Z, 0, way.X) * 0.05f, at = root + (way * 0.07f);
                s.Patch([(at - side, up, foot), (at + (way * tall * 0.5f * dice.NextSingle()) + (up * tall * (0.7f + (dice.NextSingle() * 0.4f))), up, tip),
                    (at + side, up, foot)], [0, 1, 2]);
            }
            // Nearly each tuft in the middle flowers, but only about a quarter of those at the
            // rim.
            if (bloom != 0 && dice.NextSingle() > far * 0.75f)
            {
                Vector3 head = root + (up * (tall + 0.04f)), lean = Way(tuft);
                var petal = Grain.Leaf | Palette.Lighter(bloom, dice.NextSingle() * 0.3f);
                s.Patch(Enumerable.Range(0, 5).Select(i => Way(i * MathF.Tau / 5))
                    .Select(way => (head + (way * 0.065f) + (up * (0.02f + (0.05f * Vector3.Dot(way, lean)))), up, petal))
                    .Append((head, up, Palette.Mix(petal, 0xffb820, 0.7f))), [5, 0, 1, 5, 1, 2, 5, 2, 3, 5, 3, 4, 5, 4, 0]);
            }
        }
        return s.ToMesh("sward");
    }
}
