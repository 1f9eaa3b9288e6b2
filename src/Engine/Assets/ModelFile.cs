/*
 * Keeps a node tree as flat lists in which nodes name their parent, meshes and materials by
 * position, and moves it between a binary stream and live nodes. Write and Read go through the
 * same values in the same order: pictures, materials, meshes, nodes, then the animation states.
 * Read checks the numbers that link these lists, and ToTemplate and Fill index with them without
 * checking again. Both of those use Place for a node's own values and Equip for its components,
 * but Fill leaves out the root and works in steps.
 */
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>
/// A file (".model") that holds a tree of nodes with meshes, materials and components: a figure, a weapon, a house.
/// The content builder writes it, the game makes templates of it.
/// </summary>
public sealed class ModelFile
{
    public const string Extension = ".model";

    /// <summary>A scene has no root: its <see cref="States"/> move what is below the node with this tag.</summary>
    public const string Stage = "Stage";

    /// <summary>
    /// BinaryWriter puts the lowest byte first, so the file begins with the bytes 54 4D 44 4C.
    /// </summary>
    private const uint Magic = 0x4c444d54; // "TMDL"
    /// <summary>
    /// Read accepts this number alone. Any change to what Write puts out, or to its order, needs a
    /// new number, and existing files must then be built again.
    /// </summary>
    private const int Version = 5;

    /// <summary>
    /// The root is number 0 and parents stand before their children. Nodes refer to each other, to
    /// meshes and to materials by position, so inserting or removing an entry shifts those numbers.
    /// </summary>
    public List<ModelNode> Nodes { get; } = [];

    public List<Mesh> Meshes { get; } = [];

    public List<Material> Materials { get; } = [];

    /// <summary>What the animator on the root can play, for figures that bring their movements along.</summary>
    public IReadOnlyList<AnimationState> States { get; set; } = [];

    /// <summary>
    /// Gives the number to put into a node's Mesh or Solid. Equal meshes are not merged: adding one
    /// twice gives two numbers.
    /// </summary>
    public int Add(Mesh mesh)
    {
        Meshes.Add(mesh);
        return Meshes.Count - 1;
    }

    /// <summary>Makes the node tree, to be copied for use. Components whose class is unknown are left out, with a message.</summary>
    public Node ToTemplate(string name)
    {
        var nodes = new Node[Nodes.Count];
        nodes[0] = Node.NewTemplate(name);
        Place(nodes[0], Nodes[0]);
        // Parents come first in the list, so nodes[Nodes[i].Parent] is already made when its child
        // asks for it.
        for (var i = 1; i < nodes.Length; i++)
        {
            nodes[i] = new(Nodes[i].Name, nodes[Nodes[i].Parent]);
            Place(nodes[i], Nodes[i]);
        }
        // A second pass, because a skinned mesh is bound to the root and its bones may be nodes
        // later in the list: the whole tree has to stand before the first mesh is bound.
        for (var i = 0; i < nodes.Length; i++)
        {
            Equip(nodes[i], Nodes[i], nodes[0]);
        }
        if (States.Count > 0)
        {
            nodes[0].GetOrAdd<Animator>().Controller = new(name, States);
        }
        return nodes[0];
    }

    /// <summary>
    /// Puts the tree into a scene, what is below the root on its top level, some hundred nodes a step. Gives the share that is done.
    /// </summary>
    public IEnumerable<float> Fill(Scene scene)
    {
        var nodes = new Node[Nodes.Count];
        // Starts at 1, so nodes[0] stays null and what the root itself carries is not used. As an
        // iterator it does nothing until it is enumerated, and a caller that stops early leaves
        // the scene without the later nodes and the animator.
        for (var i = 1; i < nodes.Length; i++)
        {
            var from = Nodes[i];
            nodes[i] = from.Parent == 0 ? new(from.Name, scene) : new(from.Name, nodes[from.Parent]);
            Place(nodes[i], from);
            Equip(nodes[i], from, nodes[i]);
            // With 500 nodes it pauses after numbers 200 and 400 and gives 0.4 and 0.8. It does
            // not give 1 at the end.
            if (i % 200 == 0)
            {
                yield return i / (float)nodes.Length;
            }
        }
        if (States.Count > 0)
        {
            // The first node tagged as the stage gets the animator; the null test is for the empty
            // place of the root. With no such node the states are dropped without a message.
            Array.Find(nodes, node => node?.Tag == Stage)?.GetOrAdd<Animator>().Controller = new(scene.Name, States);
        }
    }

    public void Write(Stream stream)
    {
        using var writer = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        writer.Write(Magic);
        writer.Write(Version);
        // A picture that several materials use is written once. Materials then hold its position
        // in this list, or -1 for none.
        List<Texture> pictures = [.. Materials.SelectMany(material => material.Values.Values).Select(value => value.Texture).OfType<Texture>().Distinct()];
        writer.Write(pictures.Count);
        foreach (var picture in pictures)
        {
            writer.Write(picture.Name);
            // Even a fixed set of values goes out as an array with its length in front: here a 3,
            // then three numbers. Read relies on that prefix.
            Write(writer, [picture.Width, picture.Height, (int)picture.Format]);
            writer.Write(picture.Repeat);
            Write(writer, picture.Pixels);
        }
        writer.Write(Materials.Count);
        foreach (var material in Materials)
        {
            writer.Write(material.Name);
            writer.Write(material.Shader);
            writer.Write(material.Values.Count);
            foreach ((var property, var value) in material.Values)
            {
                writer.Write(property);
                Write(writer, [value.Numbers]);
                writer.Write(value.Texture is null ? -1 : pictures.IndexOf(value.Texture));
            }
        }
        writer.Write(Meshes.Count);
        foreach (var mesh in Meshes)
        {
            writer.Write(mesh.Name);
            Write(writer, mesh.Vertices);
            Write(writer, mesh.Indices);
            Write(writer, mesh.CoarseIndices);
            Write(writer, mesh.Groups);
            // The number of bone names is not written. Read takes it from the bind poses, so both
            // arrays must be equally long.
            Write(writer, mesh.BindPoses);
            foreach (var bone in mesh.BoneNames)
            {
                writer.Write(bone);
            }
        }
        writer.Write(Nodes.Count);
        foreach (var node in Nodes)
        {
            writer.Write(node.Name);
            writer.Write(node.Parent);
            Write(writer, [node.Position, node.Scale]);
            Write(writer, [node.Rotation]);
            writer.Write(node.Tag);
            writer.Write(node.Layer);
            writer.Write(node.IsActive);
            writer.Write(node.Mesh);
            writer.Write(node.Solid);
            Write(writer, node.Materials);
            writer.Write(node.Components.Count);
            foreach ((var className, (string, string)[] fields) in node.Components)
            {
                writer.Write(className);
                writer.Write(fields.Length);
                foreach ((var field, var value) in fields)
                {
                    writer.Write(field);
                    writer.Write(value);
                }
            }
        }
        writer.Write(States.Count > 0);
        if (States.Count > 0)
        {
            // ClipFile writes to the stream directly, so whatever the writer still holds has to go
            // out first.
            writer.Flush();
            ClipFile.Write(stream, States);
        }
    }

    /// <summary>Reads a model; a damaged file throws <see cref="InvalidDataException"/>.</summary>
    public static ModelFile Read(Stream stream)
    {
        using var reader = new BinaryReader(stream, Encoding.UTF8, leaveOpen: true);
        try
        {
            if (reader.ReadUInt32() != Magic || reader.ReadInt32() != Version)
            {
                throw new InvalidDataException("it is no model of this version");
            }
            var model = new ModelFile();
            var pictures = new Texture?[Count(reader)];
            for (var i = 0; i < pictures.Length; i++)
            {
                pictures[i] = ReadPicture(reader);
            }
            for (var i = Count(reader); i > 0; i--)
            {
                // The name comes first in the file but the constructor wants the shader, hence the
                // local.
                var name = reader.ReadString();
                var material = new Material(reader.ReadString()) { Name = name };
                for (var values = Count(reader); values > 0; values--)
                {
                    var property = reader.ReadString();
                    material.SetVector(property, Read<Vector4>(reader)[0]);
                    var picture = reader.ReadInt32();
                    if (picture >= 0)
                    {
                        // A number beyond the list means damage. A null entry within it is
                        // allowed: that is a shared picture which could not be found.
                        material.SetTexture(property, picture < pictures.Length ? pictures[picture]
                            : throw new InvalidDataException("a material in it lacks its picture"));
                    }
                }
                model.Materials.Add(material);
            }
            for (var i = Count(reader); i > 0; i--)
            {
                var name = reader.ReadString();
                var vertices = Read<MeshVertex>(reader);
                int[] indices = Read<int>(reader), coarse = Read<int>(reader);
                (int Start, int Count)[] groups = Read<(int, int)>(reader);
                var binds = Read<Matrix4x4>(reader);
                var bones = new string[binds.Length];
                for (var bone = 0; bone < bones.Length; bone++)
                {
                    bones[bone] = reader.ReadString();
                }
                // As uint, -1 becomes 4294967295, so one comparison catches negative and too large
                // indices. A group with start 3 and count 6 needs at least 9 indices. The coarse
                // indices share the vertices, but groups are measured against the full ones only.
                if (indices.Concat(coarse).Any(index => (uint)index >= vertices.Length)
                    || groups.Any(g => g.Start < 0 || g.Count < 0 || g.Start + g.Count > indices.Length))
                {
                    throw new InvalidDataException($"the triangles of its mesh '{name}' are damaged");
                }
                model.Meshes.Add(new(name, vertices, indices, groups) { BindPoses = binds, BoneNames = bones, CoarseIndices = coarse });
            }
            // Nodes follow meshes and materials because ReadNode checks its numbers against those
            // finished lists.
            for (int i = 0, count = Count(reader); i < count; i++)
            {
                model.Nodes.Add(ReadNode(reader, i, model));
            }
            if (reader.ReadBoolean())
            {
                model.States = ClipFile.Read(stream, "").States;
            }
            return model.Nodes.Count > 0 ? model : throw new InvalidDataException("it has no nodes");
        }
        catch (Exception e) when (e is EndOfStreamException or FormatException)
        {
            // Running out of bytes or a malformed string length ends here, so callers meet the
            // same exception type for these as for failed checks.
            throw new InvalidDataException("the model is cut off", e);
        }
    }

    private static Texture? ReadPicture(BinaryReader reader)
    {
        var name = reader.ReadString();
        var shape = Read<int>(reader);
        var repeats = reader.ReadBoolean();
        var pixels = Read<byte>(reader);
        // A size of 0 x 0 is the mark that SharedPictures.Named leaves: only the name counts. The
        // pixel array has been read by then, which keeps the stream in step for the next picture.
        if (shape is [0, 0, _])
        {
            return SharedPictures.Find(name);
        }
        if (shape is [int width, int height, int format] && Enum.IsDefined((TextureFormat)format))
        {
            var picture = new Texture(name, width, height, (TextureFormat)format, pixels) { Repeat = repeats };
            // A 256 x 256 picture with 4 bytes per pixel must bring exactly 262144 bytes. The
            // product is taken as long because 65536 x 65536 would wrap to 0 as int.
            if (pixels.LongLength == (long)width * height * picture.BytesPerPixel)
            {
                return picture;
            }
        }
        throw new InvalidDataException($"its picture '{name}' is damaged");
    }

    /// <summary>
    /// Tuple parts are evaluated from left to right, so the reads below follow the order in which
    /// Write puts out a node. Reordering them breaks the format.
    /// </summary>
    private static ModelNode ReadNode(BinaryReader reader, int index, ModelFile model)
    {
        var node = new ModelNode { Name = reader.ReadString(), Parent = reader.ReadInt32() };
        var place = Read<Vector3>(reader);
        (node.Position, node.Scale, node.Rotation) = (place[0], place[1], Read<Quaternion>(reader)[0]);
        (node.Tag, node.Layer, node.IsActive) = (reader.ReadString(), reader.ReadString(), reader.ReadBoolean());
        (node.Mesh, node.Solid, node.Materials) = (reader.ReadInt32(), reader.ReadInt32(), Read<int>(reader));
        for (var components = Count(reader); components > 0; components--)
        {
            var className = reader.ReadString();
            var fields = new (string, string)[Count(reader)];
            for (var i = 0; i < fields.Length; i++)
            {
                fields[i] = (reader.ReadString(), reader.ReadString());
            }
            node.Components.Add((className, fields));
        }
        // Node 0 needs a negative parent and the others an earlier one: node 5 may name 0 to 4,
        // while 5 or -1 is damage. Mesh and Solid have only an upper limit because negative means
        // none; a negative material number fails through the cast to uint.
        var sound = node.Parent < index && (node.Parent >= 0) == (index > 0) && node.Mesh < model.Meshes.Count && node.Solid < model.Meshes.Count
            && node.Materials.All(material => (uint)material < model.Materials.Count);
        if (!sound)
        {
            throw new InvalidDataException($"its node '{node.Name}' is damaged");
        }
        // Models are read beside the main thread: what takes long is made now.
        _ = node.Solid < 0 ? null : model.Meshes[node.Solid].Solid;
        return node;
    }

    private static void Place(Node node, ModelNode from)
    {
        node.SetLocal(from.Position, from.Rotation, from.Scale);
        node.Tag = from.Tag;
        // A negative result of the search becomes 0, the first layer.
        node.Layer = Math.Max(0, Layers.Find(from.Layer));
        node.OwnActive = from.IsActive;
    }

    /// <summary>
    /// Takes the skeleton separately because ToTemplate passes the root for all nodes, while Fill
    /// has no root node and passes the node itself.
    /// </summary>
    private void Equip(Node node, ModelNode from, Node skeleton)
    {
        if (from.Mesh >= 0)
        {
            var mesh = Meshes[from.Mesh];
            // Bone names alone decide between the bending and the rigid renderer.
            Renderer renderer = mesh.BoneNames.Length > 0 ? node.Add<SkinnedRenderer>() : node.Add<MeshRenderer>();
            renderer.Mesh = mesh;
            renderer.SharedMaterials = [.. from.Materials.Select(material => Materials[material])];
            (renderer as SkinnedRenderer)?.BindTo(skeleton);
        }
        if (from.Solid >= 0)
        {
            node.Add<MeshCollider>().Mesh = Meshes[from.Solid].Solid;
        }
        foreach ((var className, (string, string)[] fields) in from.Components)
        {
            if (AddComponent(node, className, fields) is Renderer effect && from.Materials.Length > 0)
            {
                // Particles and trails keep the picture that they come with.
                var picture = effect.SharedMaterials.FirstOrDefault()?.MainTexture;
                // Takes only the shader from the model's material; its other values are not
                // carried over. The new materials belong to this renderer, so the model's own stay
                // unchanged.
                effect.SharedMaterials = [.. from.Materials.Select(material => new Material(Materials[material].Shader, picture))];
            }
        }
    }

    /// <summary>
    /// An unknown class gives null and the model goes on without it. A value that can't be set
    /// costs only that field: the component stays, with the rest of its values.
    /// </summary>
    private static Component? AddComponent(Node node, string className, (string Field, string Value)[] fields)
    {
        if (node.Add(className) is not { } component)
        {
            Log.WarnOnce($"Models name the component '{className}', which does not exist");
            return null;
        }
        foreach ((var field, var value) in fields)
        {
            if (!ComponentFields.TrySet(component, field, value))
            {
                Log.WarnOnce($"Models set '{field}' of the component '{className}' to '{value}', which is not possible");
            }
        }
        return component;
    }

    /// <summary>
    /// Whatever is counted takes at least one byte, so a count above the stream's length must be
    /// wrong: 5000 in a file of 1000 bytes throws before an array of that size is made. The stream
    /// has to know its length.
    /// </summary>
    private static int Count(BinaryReader reader)
    {
        var count = reader.ReadInt32();
        return count >= 0 && count <= reader.BaseStream.Length ? count : throw new InvalidDataException("a number in it is damaged");
    }

    /// <summary>
    /// The length counts elements, not bytes: two Vector3 give a 2 and then 24 bytes. Values go out
    /// as they lie in memory, so changing the fields of a struct such as MeshVertex changes the
    /// file format too.
    /// </summary>
    private static void Write<T>(BinaryWriter writer, T[] values) where T : unmanaged
    {
        writer.Write(values.Length);
        writer.Write(MemoryMarshal.AsBytes(values.AsSpan()));
    }

    /// <summary>
    /// Fills the array straight from the stream beneath the reader. Too few bytes throw
    /// EndOfStreamException, which the public Read turns into InvalidDataException.
    /// </summary>
    private static T[] Read<T>(BinaryReader reader) where T : unmanaged
    {
        var values = new T[Count(reader)];
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(values.AsSpan()));
        return values;
    }
}
