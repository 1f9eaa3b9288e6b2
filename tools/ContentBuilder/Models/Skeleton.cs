namespace ContentBuilder;

/// <summary>Bones at rest. All of them stand straight there, so a pose is only how far each one turns.</summary>
internal sealed class Skeleton
{
    private readonly List<(string Name, int Parent, Vector3 At, Vector3 End)> _bones = [];

    public string[] Names => [.. _bones.Select(b => b.Name)];

    public Matrix4x4[] BindPoses => [.. _bones.Select(b => Matrix4x4.CreateTranslation(-b.At))];

    public IReadOnlyList<(string Name, int Parent, Vector3 At, Vector3 End)> Bones => _bones;

    /// <summary>Adds a bone below another one (none for the first), from a place to where it ends.</summary>
    public Skeleton Add(string name, string parent, Vector3 at, Vector3 end)
    {
        _bones.Add((name, parent.Length == 0 ? -1 : IndexOf(parent), at, end));
        return this;
    }

    public int IndexOf(string name)
    {
        var index = _bones.FindIndex(b => b.Name == name);
        return index >= 0 ? index : throw new InvalidDataException($"there is no bone '{name}'");
    }

    /// <summary>These bones for somebody of another build. Each part grows from where its bone begins, and carries along what hangs on it.</summary>
    public Skeleton Grown(Func<string, Vector3> growth)
    {
        var grown = new Skeleton();
        foreach ((var name, var parent, var at, var end) in _bones)
        {
            var place = parent < 0 ? at : grown._bones[parent].At + ((at - _bones[parent].At) * growth(_bones[parent].Name));
            grown._bones.Add((name, parent, place, place + ((end - at) * growth(name))));
        }
        return grown;
    }

    public void Bind(ref MeshVertex vertex, (string Bone, float Share)[] shares)
    {
        uint left = 255;
        foreach ((var slot, (var bone, var share)) in shares.OrderByDescending(part => part.Share).Index())
        {
            var weight = (uint)(Math.Max(share, 0) * 255);
            vertex.Bones |= (uint)IndexOf(bone) << (slot * 8);
            vertex.Weights |= weight << (slot * 8);
            left -= weight;
        }
        vertex.Weights += left;
    }

    /// <summary>Lets a corner follow the nearest of some bones, softly where two are equally near.</summary>
    public void Bind(ref MeshVertex vertex, int[] bones)
    {
        Span<float> shares = stackalloc float[bones.Length];
        float sum = 0;
        for (var i = 0; i < bones.Length; i++)
        {
            (_, _, var at, var end) = _bones[bones[i]];
            var way = end - at;
            var place = Math.Clamp(Vector3.Dot(vertex.Position - at, way) / Math.Max(way.LengthSquared(), 1e-6f), 0, 1);
            var distance = Vector3.Distance(vertex.Position, at + (way * place)) + 0.01f;
            sum += shares[i] = MathF.Pow(distance, -5);
        }
        var left = 255;
        for (var slot = 0; slot < 4 && left > 0; slot++)
        {
            var best = 0;
            for (var i = 1; i < shares.Length; i++)
            {
                best = shares[i] > shares[best] ? i : best;
            }
            var weight = slot == 3 ? left : Math.Min(left, (int)MathF.Round(shares[best] / sum * 255));
            if (weight == 0)
            {
                break;
            }
            vertex.Bones |= (uint)bones[best] << (slot * 8);
            vertex.Weights |= (uint)weight << (slot * 8);
            left -= weight;
            shares[best] = 0;
        }
        vertex.Weights += (uint)left;
    }
}
