using static ContentBuilder.Humans;

namespace ContentBuilder;

/// <summary>What hangs and swings: skirts, the plates over them, capes and scarves.</summary>
internal static partial class Wardrobe
{
    private const float Belt = 1;

    /// <summary>A place on the bell round the legs: 0 degrees is the right side, 90 the front.</summary>
    private static Vector3 OnBell(float degrees, float y, float wide, float more)
    {
        float down = Belt - y, flare = (0.062f * (1 - MathF.Exp(-down * 9))) + (down * 0.105f * wide) + more;
        (var z, var x) = MathF.SinCos(float.DegreesToRadians(degrees));
        return new(x * (0.128f + flare), y, z * (0.106f + (flare * 0.8f)));
    }

    /// <summary>Cloth round a leg goes where the leg goes, so that nothing pokes through.</summary>
    private static Shape OnLeg(this Shape s, int side) => s.On(at =>
    {
        float leg = Math.Clamp((Belt - 0.03f - at.Y) / 0.2f, 0, 1), calf = Math.Clamp((0.56f - at.Y) / 0.2f, 0, 1) * 0.85f;
        return [(Hips, 1 - leg), (Of(side, "Thigh"), leg - calf), (Of(side, "Calf"), calf)];
    });

    /// <summary>Two pleated halves, and a flap over the slit in front and behind.</summary>
    private static void Skirts(Shape s, uint cloth, uint hem, float end, float wide)
    {
        s.Of(Stuff.Cloth);
        const int Columns = 11;
        float[] heights = [end, end + 0.04f, end + 0.045f, float.Lerp(end, Belt, 0.33f), float.Lerp(end, Belt, 0.58f), 0.85f, 0.93f, Belt];
        // Long ones lie far over each other, so that nobody stands with his shins bare.
        float slit = end > 0.3f ? 12 : -27;
        s.Both(side => s.OnLeg(side).Cloth(Columns, heights.Length, Palette.Darker(cloth, 0.45f), (column, row) =>
        {
            float low = (Belt - heights[row]) / (Belt - end), across = (column * 2f / (Columns - 1)) - 1, pleat = column % 2;
            // Short ones are cut away towards the slits.
            var y = heights[row] + (end > 0.3f ? low * ((0.1f * across * across) - 0.05f) : 0);
            return (OnBell(across * (90 - (slit * (slit < 0 ? MathF.Sqrt(low) : low))), y, wide,
                (pleat * -0.016f * low) + (slit < 0 && side > 0 ? 0.012f * low : 0)),
                    row < 2 ? hem : Palette.Darker(cloth, (pleat * 0.14f) + ((1 - low) * 0.08f)));
        }));
        var tip = MathF.Max(end - 0.06f, 0.42f);
        Flap(s, Front, 90, tip, wide, cloth, hem);
        Flap(s, Back, -90, tip, wide, cloth, hem);
    }

    private static void Flap(Shape s, string bone, float degrees, float end, float wide, uint cloth, uint hem)
    {
        s.Of(Stuff.Cloth);
        float[] heights = [end, end + 0.035f, end + 0.04f, 0.72f, 0.88f, Belt], across = [-1, -0.72f, -0.7f, 0, 0.7f, 0.72f, 1];
        s.On(at => [(Hips, Math.Clamp((at.Y - 0.86f) * 8, 0, 1)), (bone, 1 - Math.Clamp((at.Y - 0.86f) * 8, 0, 1))])
            .Cloth(across.Length, heights.Length, Palette.Darker(cloth, 0.45f), (column, row) =>
            (OnBell(degrees + (across[column] * 19), heights[row] + (row < 3 ? MathF.Abs(across[column]) * 0.05f : 0), wide,
                0.014f + (0.03f * (Belt - heights[row]))), row < 2 || MathF.Abs(across[column]) > 0.71f ? hem : cloth));
    }

    /// <summary>Rows of plates over each thigh.</summary>
    private static void Tassets(Shape s, uint metal, uint trim, uint c) => s.Of(Stuff.Scales).Both(side =>
    {
        for (var plate = 0; plate < 3; plate++)
        {
            var top = Belt - (plate * 0.1f);
            float[] heights = [top - 0.125f, top - 0.105f, top - 0.1f, top];
            s.OnLeg(side).Cloth(6, 4, null, (column, row) =>
            {
                var across = (column / 2.5f) - 1;
                return (OnBell(across * (62 - (plate * 5)), heights[row] + (across * across * 0.03f * plate), 1, row < 3 ? 0.036f : 0.014f),
                    row < 2 ? trim : row == 2 ? Palette.Lighter(metal, 0.2f) : Palette.Darker(metal, 0.3f));
            });
        }
    });

    private static void CapeOf(Shape s, uint cloth, uint trim, uint c)
    {
        s.Of(Stuff.Cloth);
        (float Y, float Z, float Half)[] rows = [(0.32f, -0.34f, 0.34f), (0.365f, -0.335f, 0.336f), (0.37f, -0.335f, 0.335f), (0.68f, -0.29f, 0.3f),
            (0.95f, -0.235f, 0.255f), (1.22f, -0.185f, 0.21f), (1.33f, -0.15f, 0.17f), (1.385f, -0.08f, 0.11f)];
        s.On(Chest, Cape, CapeEnd).Cloth(11, rows.Length, Palette.Darker(cloth, 0.35f), (column, row) =>
        {
            (var y, var z, var half) = rows[row];
            float across = (column / 5f) - 1, fold = column % 2 * (1.385f - y);
            return (new(half * across, y + (fold * 0.025f), z + (fold * 0.04f) + (0.08f * across * across)),
                row < 2 ? trim : Palette.Darker(cloth, fold * 0.25f));
        });
        s.On(Chest).Both(side => s.Bead(trim, new(0.075f, 1.325f, 0.115f), 0.024f)
            .Tube(cloth, 5, 0.8f, (new(0.075f, 1.33f, 0.1f), 0.022f), (new(0.115f, 1.385f, 0), 0.032f), (new(0.07f, 1.385f, -0.09f), 0.03f)));
    }

    /// <summary>Wound round the neck, its ends flying behind.</summary>
    private static void Scarf(Shape s, uint cloth, uint trim, uint c)
    {
        s.Of(Stuff.Cloth);
        s.On(Chest).Body(cloth, 10, 1, new Ring(1.3f, 0.04f, 0.04f, 0.095f, Palette.Darker(cloth, 0.2f)), new Ring(1.35f, 0.125f, 0.128f, 0.008f),
            new Ring(1.385f, 0.108f, 0.11f, -0.004f, Palette.Lighter(cloth, 0.12f)),
            new Ring(1.395f, 0.088f, 0.09f, -0.006f, Palette.Darker(cloth, 0.3f)), new Ring(1.42f, 0.082f, 0.084f, -0.012f));
        foreach ((var aside, var end) in ((float, float)[])[(-0.13f, 0.72f), (0.07f, 0.88f)])
        {
            float[] shares = [1, 0.9f, 0.89f, 0.55f, 0.18f, 0];
            s.On(Chest, Cape, CapeEnd).Cloth(3, shares.Length, Palette.Darker(cloth, 0.2f), (column, row) =>
                (new((aside * shares[row]) + ((column - 1) * (0.03f + (0.028f * shares[row]))),
                    float.Lerp(1.385f, end, shares[row]) - (column == 1 && row < 3 ? 0.04f : 0),
                    -0.1f - (0.16f * MathF.Sqrt(shares[row])) - (column % 2 * 0.012f)), row < 2 ? trim : cloth));
        }
    }
}
