/*
 * Turns a tree of XML elements into a tree of nodes with components, in two passes. Fill walks
 * down the elements, adds components, sets attributes and makes the nodes below; an attribute that
 * names another node is only noted in _references. Build then hands the noted ones to Refer, when
 * the whole tree stands, so a name may point to a node that is written later. Problems go to the
 * source with the place held in _at, and building goes on. The notes are not emptied, so a reader
 * serves for one Build.
 */
using System.Xml.Linq;

namespace Engine;

/// <summary>Builds the nodes of one template.</summary>
internal sealed class TemplateReader(TemplateSource source)
{
    /// <summary>
    /// Looked up before ClassName, which would make "Texture" of "texture".
    /// </summary>
    private static readonly Dictionary<string, string> s_shortTags = new() { ["texture"] = nameof(TextureView), ["ref"] = nameof(PrefabRef) };

    private readonly List<(Node Node, Component Component, TemplateMember Member, XAttribute Attribute)> _references = [];
    /// <summary>
    /// The element or attribute that Report points to. Filling a child moves it on, so each step
    /// sets it again before it can report.
    /// </summary>
    private XObject? _at;

    public Node Build(XElement root)
    {
        var node = Node.NewTemplate("");
        Fill(node, root, 0);
        foreach ((var owner, var component, var member, var attribute) in _references)
        {
            _at = attribute;
            Refer(owner, component, member, attribute.Value);
        }
        return node;
    }

    private void Report(string problem) => source.Report(_at!, problem);

    /// <param name="depth">That of the widget above. A tag's own depth counts from it, so pieces keep their order wherever they are used.</param>
    private void Fill(Node node, XElement element, int depth)
    {
        _at = element;
        var tag = element.Name.LocalName;
        if (tag != "node")
        {
            AddComponent(node, s_shortTags.GetValueOrDefault(tag) ?? TemplateValue.ClassName(tag));
        }
        foreach (var name in (element.Attribute("component")?.Value ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            // These come before SetAttributes, because an attribute finds its member only on
            // components that the node already has. Components from "add" elements come later and
            // have attributes of their own.
            AddComponent(node, name);
        }
        SetAttributes(element, node, null);
        if (node.Name.Length == 0)
        {
            node.Name = tag;
        }
        var widget = node.Get<Widget>();
        // The widget's own depth is added to that from above, and the sum is handed on. With 10
        // from above and 2 of its own, the widget gets 12 and the children count from 12.
        depth = widget is null ? depth : widget.Depth += depth;
        foreach (var child in element.Elements())
        {
            if (child.Name != "add")
            {
                var below = Node.NewTemplate("");
                below.SetParent(node, false);
                // Below a panel without a widget the count starts again at 0. The panel is asked
                // for at each child, so one that an earlier "add" brought counts too, while widget
                // is still the one found before the loop.
                Fill(below, child, node.Get<Panel>() is null || widget is not null ? depth : 0);
                continue;
            }
            _at = child;
            if (AddComponent(node, child.Attribute("component")?.Value ?? "") is { } added)
            {
                SetAttributes(child, node, added);
                if (added is Widget further)
                {
                    // Counts from the same depth as the children do, but doesn't move the depth
                    // that later children get.
                    further.Depth += depth;
                }
            }
        }
    }

    private Component? AddComponent(Node node, string className)
    {
        if (ComponentTypes.TryFind(className, out var type))
        {
            return node.Add(type);
        }
        Report($"no component class is called \"{className}\".");
        return null;
    }

    /// <param name="only">Set this component alone; none for the node and whichever component on it has the member.</param>
    private void SetAttributes(XElement element, Node node, Component? only)
    {
        foreach (var attribute in element.Attributes())
        {
            _at = attribute;
            var name = attribute.Name.LocalName;
            // For the node as a whole its own words go first: "scale" sets the node even if a
            // component has such a member. In an "add" element, where only is given, the node is
            // passed over and the same word reaches the component. "component" was already read by
            // Fill.
            if (name == "component" || only is null && SetOnNode(node, name, attribute.Value) || SetOnComponent(node, only, name, attribute))
            {
                continue;
            }
            Report(only is null && node.Components.Count == 0
                ? $"a plain node has no \"{name}\"."
                : $"{only?.GetType().Name ?? string.Join(" and ", node.Components.Select(c => c.GetType().Name))} has no \"{name}\".");
        }
        _at = element;
        // Waits until all attributes are set, so their order doesn't matter to the image. One
        // written size, width or height is enough to keep the size from being replaced, and a
        // written kind is kept as well.
        if ((only ?? node.Get<Sprite>()) is Sprite { Image: { } image } sprite)
        {
            if (element.Attribute("size") is null && element.Attribute("width") is null && element.Attribute("height") is null)
            {
                sprite.MakePixelPerfect();
            }
            if (element.Attribute("kind") is null && !image.Border.IsEmpty)
            {
                sprite.Kind = SpriteKind.Sliced;
            }
        }
        // Comes last, because the collider is measured from the widget's final size.
        if (only is null && TemplateValue.IsYes(element.Attribute("collider")?.Value))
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
                // Only a space makes this a row of numbers. "2" scales all three axes by 2.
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
            // Accepted here so that it isn't reported as unknown. SetAttributes acts on it after
            // the other attributes.
            case "collider":
                return true;
            default:
                return false;
        }
    }

    private bool SetOnComponent(Node node, Component? only, string name, XAttribute attribute)
    {
        var value = attribute.Value;
        var components = node.Components;
        // The first component that has the member takes the attribute; later ones with the same
        // member are not touched.
        for (var i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (only is not null && !ReferenceEquals(component, only) || TemplateMember.Find(component.GetType(), name) is not { } member)
            {
                continue;
            }
            if (component is Sprite sprite && member.Name == nameof(Sprite.SpriteName))
            {
                sprite.SpriteName = value;
                // An atlas that was set earlier stays if it has the sprite; otherwise the sprite's
                // name decides. An "atlas" written before "sprite" can therefore settle which of
                // several is used.
                sprite.Atlas = sprite.Atlas?.Has(value) == true ? sprite.Atlas : UiResources.AtlasOf(value);
                if (sprite.Atlas is null && UiResources.AtlasBySprite is not null)
                {
                    Report($"no atlas has the sprite \"{value}\".");
                }
            }
            else if (member.IsReference)
            {
                _references.Add((node, component, member, attribute));
            }
            else if (TemplateValue.Parse(member.Type, value, out var parsed))
            {
                member.Set(component, parsed);
            }
            else
            {
                Report($"\"{value}\" is no {TemplateValue.Describe(member.Type)} for \"{name}\".");
            }
            // Also true after a bad value. That has been reported already, and false would add a
            // second message saying that there is no such member.
            return true;
        }
        return false;
    }

    /// <summary>
    /// Callers unbox the result, so the fallback must have exactly the given type: 1f for a float,
    /// not 1.
    /// </summary>
    private object Value(Type type, string text, object instead)
    {
        if (TemplateValue.Parse(type, text, out var value))
        {
            return value!;
        }
        Report($"\"{text}\" is no {TemplateValue.Describe(type)}.");
        return instead;
    }

    private static void FitCollider(Node node)
    {
        // Without a widget there is nothing to measure, and the box stays as it is. With corners
        // (0, -20) and (100, 0) its centre is (50, -10).
        var box = node.GetOrAdd<BoxCollider>();
        if (node.Get<Widget>() is { } widget)
        {
            var center = (widget.Min + widget.Max) / 2;
            (box.Center, box.Size) = (new(center, 0), new(widget.Size, 1));
        }
    }

    private void Refer(Node node, Component component, TemplateMember member, string value)
    {
        string Missing(string name) => $"there is no node \"{name}\" for \"{member.Name}\".";
        if (member.Type == typeof(AnchorEdge))
        {
            var parts = value.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            // The edge is changed in place and not set back, which works only while AnchorEdge is
            // a class and the component already holds one.
            var edge = (AnchorEdge)member.Get(component)!;
            edge.target = parts.Length > 0 ? FindNear(node, parts[0]) : null;
            // "panel 0.5 10" gives the node, the factor and the offset. A part that isn't written
            // keeps the value that the edge had, and without a node the numbers are not read at
            // all.
            if (edge.target is null || parts.Length > 1 && !TemplateValue.Parse(parts[1], out edge.factor)
                || parts.Length > 2 && !TemplateValue.Parse(parts[2], out edge.offset))
            {
                Report(edge.target is null ? Missing(value) : $"\"{value}\" is no edge; write a node, a factor and an offset.");
            }
            return;
        }
        var type = member.ElementType ?? member.Type;
        List<object> found = [];
        // A single reference takes the whole text, so its name may hold spaces. In a list, spaces
        // and commas part the names.
        foreach (var name in member.ElementType is null ? [value] : value.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries))
        {
            var target = FindNear(node, name);
            // A component on the named node itself goes before one further below it.
            object? thing = type == typeof(Node) ? target : target?.Get(type) ?? target?.GetAllBelow<Component>(true).Find(type.IsInstanceOfType);
            if (thing is null)
            {
                Report(target is null ? Missing(name) : $"the node \"{name}\" has no {type.Name}.");
                // Only this name is dropped. A list is set with the rest, even if it ends up
                // empty, while a single member without a find keeps its value.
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
        // For a button in a row in a window, this searches the button and what is below it, then
        // the row, then the window. With equal names a neighbour is therefore found before a node
        // elsewhere in the window.
        for (var node = from; node is not null; node = node.Parent)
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
