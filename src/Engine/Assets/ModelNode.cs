namespace Engine;

/// <summary>One node of a model file, with what it carries.</summary>
public sealed class ModelNode
{
    public string Name = "";

    /// <summary>The number of the node above, which stands earlier in the file; -1 for the root.</summary>
    public int Parent = -1;

    public Vector3 Position;
    public Quaternion Rotation = Quaternion.Identity;
    public Vector3 Scale = Vector3.One;
    public string Tag = "";

    /// <summary>The layer's name; empty for the first layer.</summary>
    public string Layer = "";

    public bool IsActive = true;

    /// <summary>The number of the mesh that the node shows; -1 for none. A mesh with bones bends with the nodes of their names.</summary>
    public int Mesh = -1;

    /// <summary>Materials by number, one for each group of the mesh.</summary>
    public int[] Materials = [];

    /// <summary>The number of the mesh that bodies and rays meet here; -1 for none.</summary>
    public int Solid = -1;

    /// <summary>Components by class name, with the values of their fields as text.</summary>
    public List<(string Class, (string Field, string Value)[] Fields)> Components = [];
}
