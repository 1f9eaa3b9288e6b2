using static ContentBuilder.Materials;

namespace ContentBuilder;

/// <summary>Things to gather. The game takes them for creatures, so they lie among the monsters, and nobody bumps into them.</summary>
internal static class Gatherings
{
    private static readonly (string Name, Func<Shape> Make)[] s_all =
    [
        ("letters", Letters), ("turnips", Turnips), ("trap", Trap), ("bamboo", Bamboo), ("beacon", Beacon), ("shards", Shards), ("buckets", Buckets),
        ("rod", Rod),
        ("herb", Mugwort), ("wreck", Wreck), ("sacks", Scenery.Find("sacks")), ("ore", Scenery.Find("ore")), ("chest", Scenery.Find("chest")),
    ];

    private static readonly (string Name, uint Colour, uint Light)[] s_veins =
        [("copper", 0x4f9a7a, 0xd08a4a), ("red", 0xb8322a, 0xe86a4a), ("jade", 0x5fae7c, 0xcfeed4), ("star", 0x6a5ad0, 0xf0e6a0)];

    public static void Build(Output to) => Parallel.ForEach(
        s_all.Select(thing => ($"coll_{thing.Name}", thing.Make))
            .Concat(s_veins.Select(vein => ($"vein_{vein.Name}", (Func<Shape>)(() => Landscape.Ore(vein.Colour, vein.Light))))),
        ((string Name, Func<Shape> Make) thing) =>
        {
            var model = Assembly.Thing(thing.Make(), thing.Name);
            Assembly.Shadow(model, 0, 0.8f);
            to.Write($"Prefab/monster/{thing.Name}{Engine.ModelFile.Extension}", model.Write);
        });

    /// <summary>Some of a kind, strewn about and turned each its own way.</summary>
    private static Shape Strewn(int count, float radius, Action<Shape, int> add)
    {
        var s = new Shape();
        for (var i = 0; i < count; i++)
        {
            var far = radius * MathF.Sqrt((i + 0.3f) / count);
            s.Placed(new(MathF.Cos(i * 2.4f) * far, 0, MathF.Sin(i * 2.4f) * far), new(0, i * 67, 0), () => add(s, i));
        }
        return s;
    }

    private static Shape Letters() => Strewn(8, 0.9f, (s, i) => s.Placed(new(0, 0.08f, 0), new(i % 3 * 9, 0, 0), () =>
        s.Box(Paper, default, new(0.3f, 0.02f, 0.46f)).Box(Lacquer, new(0, 0.01f, 0), new(0.08f, 0.02f, 0.36f))));

    private static Shape Turnips() => Strewn(6, 0.8f, (s, _) => Leaves(s.Ball(0x6a4a2e, default, new(0.3f, 0.08f, 0.3f))
        .Ball(Paper, new(0, 0.12f, 0), new(0.16f)).Ball(0xa8508a, new(0, 0.19f, 0), new(0.14f, 0.11f, 0.14f)), Leaf, 0.26f, 0.4f));

    private static Shape Mugwort() =>
        Strewn(7, 0.6f, (s, i) => Leaves(Leaves(s, 0x8fb89a, 0, 0.7f + (i % 3 * 0.15f)), Leaf, 0, 0.45f).Bead(0xe8d870, new(0, 0.75f, 0), 0.05f));

    private static Shape Leaves(Shape s, uint colour, float foot, float length)
    {
        for (var i = 0; i < 5; i++)
        {
            s.Placed(new(0, foot, 0), new(22, i * 72, 0),
                () => s.Tube(colour, 5, 0.3f, (default, 0.015f), (new(0, length * 0.65f, 0), 0.08f), (new(0, length, 0), 0.01f)));
        }
        return s;
    }

    private static Shape Trap()
    {
        var s = new Shape().Tube(Straw, (new(-0.6f, 0.3f, 0), 0.32f), (new(0.1f, 0.3f, 0), 0.3f), (new(0.75f, 0.3f, 0), 0.07f))
            .Tube(Timber, (new(-0.8f, 0, 0.3f), 0.04f), (new(-0.8f, 1.1f, 0.3f), 0.03f));
        foreach (var x in (float[])[-0.6f, -0.25f, 0.1f])
        {
            s.Tube(Timber, (new(x - 0.03f, 0.3f, 0), 0.335f), (new(x + 0.03f, 0.3f, 0), 0.335f));
        }
        return s.Ball(0xa8c4d0, new(-0.2f, 0.06f, -0.55f), new(0.26f, 0.05f, 0.09f));
    }

    private static Shape Bamboo() => Strewn(7, 0.6f, (s, i) =>
    {
        var joints = 3 + (i % 3);
        for (var j = 0; j < joints; j++)
        {
            s.Tube(0x9ac850, (new(0, j * 0.5f, 0), 0.055f), (new(0, (j * 0.5f) + 0.46f, 0), 0.045f), (new(0, (j + 1) * 0.5f, 0), 0.065f));
        }
        Leaves(s, Leaf, joints * 0.5f, 0.5f);
    });

    private static Shape Beacon()
    {
        var s = new Shape().Box(Stone, new(0, -0.6f, 0), new(1.7f, 1.1f, 1.7f), 0.85f);
        for (var i = 0; i < 9; i++)
        {
            Vector3 way = new(MathF.Cos(i * 0.7f), 0, MathF.Sin(i * 0.7f));
            s.Tube(i % 2 == 0 ? Timber : Plank, ((way * 0.62f) + new Vector3(0, 0.5f, 0), 0.08f), ((way * -0.1f) + new Vector3(0, 2, 0), 0.05f));
        }
        return s.Ball(Straw, new(0, 0.7f, 0), new(0.45f));
    }

    private static Shape Shards() => Strewn(7, 0.8f, (s, i) => s.Placed(new(0, 0.12f, 0), new(60 + (i * 5), 0, 0), () =>
        s.Plate(i % 2 == 0 ? Bronze : 0x5f9480, 0.05f, Gold, new(-0.2f, -0.15f), new(-0.05f, 0.28f), new(0.22f, 0.1f), new(0.14f, -0.2f))));

    private static Shape Buckets() => Bucket(Bucket(new Shape(), 0.45f), -0.45f).Tube(Straw, (new(-0.75f, 0.52f, 0), 0.03f), (new(0.75f, 0.52f, 0), 0.03f));

    private static Shape Bucket(Shape s, float x) =>
        s.Tube(Timber, (new(x, 0, 0), 0.2f), (new(x, 0.45f, 0), 0.26f)).Tube(0x6ab0d0, (new(x, 0.44f, 0), 0.22f), (new(x, 0.46f, 0), 0.22f));

    private static Shape Rod() => Bucket(new Shape(), 0.6f).Box(Timber, default, new(0.4f, 0.3f, 0.4f))
        .Tube(Straw, (new(-0.3f, 0, 0), 0.03f), (new(-0.3f, 1.3f, 0.9f), 0.02f), (new(-0.3f, 1.7f, 1.9f), 0.008f))
        .Tube(Paper, (new(-0.3f, 1.7f, 1.9f), 0.005f), (new(-0.3f, 0.1f, 1.9f), 0.005f)).Bead(0xe2533d, new(-0.3f, 0.1f, 1.9f), 0.06f);

    private static Shape Wreck()
    {
        var s = Strewn(5, 1.5f, (planks, _) => planks.Box(Plank, default, new(0.9f, 0.06f, 0.18f)));
        s.Placed(new(0, 0.35f, 0), new(0, 0, 24),
            () => s.Box(Timber, default, new(1.3f, 0.1f, 2)).Both(_ => s.Box(Plank, new(0.62f, 0, 0), new(0.08f, 0.45f, 2))));
        return s.Tube(OldWood, 12, 1, (new(0.72f, 0.5f, 0), 0.52f), (new(0.82f, 0.53f, 0), 0.52f))
            .Tube(OldWood, 12, 1, (new(-1.3f, 0, 0.7f), 0.52f), (new(-1.3f, 0.1f, 0.7f), 0.52f));
    }
}
