using System.Numerics;
using System.Xml;

namespace Engine;

/// <summary>Builds the nodes of one template file.</summary>
internal sealed class TemplateReader(string file, Action<string> report)
{
    private static readonly Dictionary<string, string> s_shortTags = new() { ["texture"] = nameof(TextureView), ["ref"] = nameof(PrefabRef) };

    /// <summary>Files that are being read, so that none uses itself.</summary>
    private readonly List<string> _above = [];

    private readonly List<(Node Node, Component Component, TemplateMember Member, string Value, int Line)> _references = [];
    private int _line;

    public Node? Read(string text)
    {
        XmlReaderSettings settings = new() { DtdProcessing = DtdProcessing.Prohibit, IgnoreComments = true, IgnoreWhitespace = true };
        using XmlReader xml = XmlReader.Create(new StringReader(text), settings);
        Node? root = null;
        try
        {
            if (xml.MoveToContent() == XmlNodeType.Element)
            {
                root = NewNode(xml);
                ReadNode(xml, root);
            }
        }
        catch (XmlException fault)
        {
            // What stands before the damage is still of use.
            _line = fault.LineNumber;
            Report($"{fault.Message} The rest of the file is left out.");
        }
        foreach ((Node node, Component component, TemplateMember member, string value, int line) in _references)
        {
            _line = line;
            Refer(node, component, member, value);
        }
        return root;
    }

    private void Report(string problem) => report($"{file}:{_line}: {problem}");

    private void ReadNode(XmlReader xml, Node node)
    {
        string tag = xml.Name;
        if (tag is not ("node" or "use"))
        {
            AddComponent(node, s_shortTags.GetValueOrDefault(tag) ?? TemplateValue.ClassName(tag));
        }
        foreach (string name in (xml.GetAttribute("component") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            AddComponent(node, name);
        }
        SetAttributes(xml, node, null);
        xml.MoveToElement();
        if (node.Name.Length == 0)
        {
            node.Name = tag;
        }
        if (xml.IsEmptyElement)
        {
            return;
        }
        int depth = xml.Depth;
        while (xml.Read() && xml.Depth > depth)
        {
            if (xml.NodeType != XmlNodeType.Element)
            {
                continue;
            }
            _line = ((IXmlLineInfo)xml).LineNumber;
            switch (xml.Name)
            {
                case "add":
                    if (AddComponent(node, xml.GetAttribute("component") ?? "") is { } added)
                    {
                        SetAttributes(xml, node, added);
                    }
                    break;
                case "set":
                    string name = xml.GetAttribute("node") ?? "";
                    if (node.FindDeep(name) is { } found)
                    {
                        SetAttributes(xml, found, null);
                    }
                    else
                    {
                        Report($"there is no node \"{name}\" to set.");
                    }
                    break;
                default:
                    Node child = NewNode(xml);
                    child.SetParent(node, false);
                    ReadNode(xml, child);
                    break;
            }
        }
    }

    private Component? AddComponent(Node node, string className)
    {
        if (ComponentTypes.TryFind(className, out Type? type))
        {
            return node.Add(type);
        }
        Report($"no component class is called \"{className}\".");
        return null;
    }

    /// <summary>A bare node, or for a "use" tag the one that the used template makes.</summary>
    private Node NewNode(XmlReader xml)
    {
        _line = ((IXmlLineInfo)xml).LineNumber;
        return (xml.Name == "use" ? Use(xml.GetAttribute("template") ?? "") : null) ?? Node.NewTemplate("");
    }

    private Node? Use(string name)
    {
        string folder = Path.GetDirectoryName(file) ?? "";
        string? path = ((string[])[folder, Path.Combine(folder, "pieces"), Template.PieceFolder])
            .Select(place => Path.Combine(place, name + ".xml")).FirstOrDefault(File.Exists);
        if (path is null)
        {
            Report($"there is no template \"{name}\".");
            return null;
        }
        if (path == file || _above.Contains(path))
        {
            Report($"the template \"{name}\" uses itself.");
            return null;
        }
        TemplateReader reader = new(path, report);
        reader._above.AddRange(_above);
        reader._above.Add(file);
        return reader.Read(File.ReadAllText(path));
    }

    /// <param name="only">Set this component alone; none for the node and whichever component on it has the member.</param>
    private void SetAttributes(XmlReader xml, Node node, Component? only)
    {
        string tag = xml.Name;
        bool hasSize = false, hasKind = false;
        for (bool more = xml.MoveToFirstAttribute(); more; more = xml.MoveToNextAttribute())
        {
            string name = xml.Name, value = xml.Value;
            hasSize |= name is "size" or "width" or "height";
            hasKind |= name is "kind";
            if (name is "template" or "component" || name == "node" && only is null)
            {
                continue;
            }
            if ((only is not null || !SetOnNode(node, name, value)) && !SetOnComponent(node, only, name, value))
            {
                Report(only is null && node.Components.Count == 0
                    ? $"a plain node has no \"{name}\"."
                    : $"{only?.GetType().Name ?? string.Join(" and ", node.Components.Select(c => c.GetType().Name))} has no \"{name}\".");
            }
        }
        if (only is null && xml.GetAttribute("sprite") is not null && node.Get<Sprite>() is { } sprite)
        {
            if (!hasSize && tag is not ("set" or "use"))
            {
                sprite.MakePixelPerfect();
            }
            if (!hasKind && sprite.Kind == SpriteKind.Simple && sprite.Image is { Border.IsEmpty: false })
            {
                sprite.Kind = SpriteKind.Sliced;
            }
        }
        if (only is null && TemplateValue.IsYes(xml.GetAttribute("collider")))
        {
            FitCollider(node);
        }
    }

    private bool SetOnNode(Node node, string name, string value)
    {
        switch (name)
        {
            case "name":
                node.Name = value;
                return true;
            case "at":
                node.LocalPosition = (Vector3)Value(typeof(Vector3), value, node.LocalPosition);
                return true;
            case "scale":
                node.LocalScale = value.Contains(' ') ? (Vector3)Value(typeof(Vector3), value, Vector3.One) : new((float)Value(typeof(float), value, 1f));
                return true;
            case "angle":
                node.LocalAngles = new(0, 0, (float)Value(typeof(float), value, 0f));
                return true;
            case "angles":
                node.LocalAngles = (Vector3)Value(typeof(Vector3), value, Vector3.Zero);
                return true;
            case "layer":
                node.SetLayer((int)Value(typeof(int), value, 0), true);
                return true;
            case "tag":
                node.Tag = value;
                return true;
            case "active":
                node.OwnActive = TemplateValue.IsYes(value);
                return true;
            case "collider":
                return true;
            default:
                return false;
        }
    }

    private bool SetOnComponent(Node node, Component? only, string name, string value)
    {
        IReadOnlyList<Component> components = node.Components;
        for (int i = 0; i < components.Count; i++)
        {
            Component component = components[i];
            if (only is not null && !ReferenceEquals(component, only) || TemplateMember.Find(component.GetType(), name) is not { } member)
            {
                continue;
            }
            if (component is Sprite sprite && member.Name == nameof(Sprite.SpriteName))
            {
                sprite.SpriteName = value;
                sprite.Atlas = sprite.Atlas?.Has(value) == true ? sprite.Atlas : UiResources.AtlasOf(value);
                if (sprite.Atlas is null && UiResources.AtlasBySprite is not null)
                {
                    Report($"no atlas has the sprite \"{value}\".");
                }
            }
            else if (member.IsReference)
            {
                _references.Add((node, component, member, value, _line));
            }
            else if (TemplateValue.Parse(member.Type, value, out object? parsed))
            {
                member.Set(component, parsed);
            }
            else
            {
                Report($"\"{value}\" is no {TemplateValue.Describe(member.Type)} for \"{name}\".");
            }
            return true;
        }
        return false;
    }

    private object Value(Type type, string text, object instead)
    {
        if (TemplateValue.Parse(type, text, out object? value))
        {
            return value!;
        }
        Report($"\"{text}\" is no {TemplateValue.Describe(type)}.");
        return instead;
    }

    private static void FitCollider(Node node)
    {
        BoxCollider box = node.GetOrAdd<BoxCollider>();
        if (node.Get<Widget>() is { } widget)
        {
            Vector2 center = (widget.Min + widget.Max) / 2;
            (box.Center, box.Size) = (new(center, 0), new(widget.Size, 1));
        }
    }

    private void Refer(Node node, Component component, TemplateMember member, string value)
    {
        string Missing(string name) => $"there is no node \"{name}\" for \"{member.Name}\".";
        if (member.Type == typeof(AnchorEdge))
        {
            string[] parts = value.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            AnchorEdge edge = (AnchorEdge)member.Get(component)!;
            edge.target = parts.Length > 0 ? FindNear(node, parts[0]) : null;
            if (edge.target is null || parts.Length > 1 && !TemplateValue.Parse(parts[1], out edge.factor) || parts.Length > 2 && !TemplateValue.Parse(parts[2], out edge.offset))
            {
                Report(edge.target is null ? Missing(value) : $"\"{value}\" is no edge; write a node, a factor and an offset.");
            }
            return;
        }
        Type type = member.ElementType ?? member.Type;
        List<object> found = [];
        foreach (string name in member.ElementType is null ? [value] : value.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries))
        {
            Node? target = FindNear(node, name);
            object? thing = type == typeof(Node) ? target : target?.Get(type) ?? target?.GetAllBelow<Component>(true).Find(type.IsInstanceOfType);
            if (thing is null)
            {
                Report(target is null ? Missing(name) : $"the node \"{name}\" has no {type.Name}.");
                continue;
            }
            found.Add(thing);
        }
        if (member.ElementType is not null)
        {
            member.SetList(component, found);
        }
        else if (found.Count > 0)
        {
            member.Set(component, found[0]);
        }
    }

    /// <summary>The nearest node of a name: on or below this node, else below the one above it, and so on.</summary>
    private static Node? FindNear(Node from, string name)
    {
        for (Node? node = from; node is not null; node = node.Parent)
        {
            if (node.Name == name)
            {
                return node;
            }
            if (node.FindDeep(name) is { } found)
            {
                return found;
            }
        }
        return null;
    }
}
