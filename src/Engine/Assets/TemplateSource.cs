using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Loads the tags of a template, with those of the templates that it uses in their places. Each tag and attribute remembers the file and
/// the line it came from.
/// </summary>
internal sealed class TemplateSource(Action<string> report)
{
    private sealed record Place(string File, int Line);

    /// <summary>The words that attributes may say in place of values, by the file that explains them.</summary>
    private readonly Dictionary<string, ILookup<string, (string Word, string Value)>> _words = [];

    /// <summary>Some file could not be read to its end.</summary>
    public bool IsCutOff { get; private set; }

    /// <param name="text">The XML. What stands before a damaged place is still used.</param>
    /// <param name="file">What messages call it. The templates that it uses lie beside it, or in a folder "pieces" there or further up.</param>
    public XElement? Read(string text, string file) => Read(text, file, []);

    public void Report(XObject at, string problem)
    {
        var place = at.Annotation<Place>();
        report($"{place?.File}:{place?.Line}: {problem}");
    }

    private static XObject Mark(XObject thing, string file, int line)
    {
        thing.AddAnnotation(new Place(file, line));
        return thing;
    }

    private XElement? Read(string text, string file, List<string> above)
    {
        XmlReaderSettings settings = new() { DtdProcessing = DtdProcessing.Prohibit, IgnoreComments = true, IgnoreWhitespace = true };
        var words = Words(Path.GetDirectoryName(file) ?? "");
        using var xml = XmlReader.Create(new StringReader(text), settings);
        var lines = (IXmlLineInfo)xml;
        XElement? root = null, at = null;
        try
        {
            while (xml.Read())
            {
                if (xml.NodeType == XmlNodeType.EndElement)
                {
                    at = at?.Parent;
                }
                if (xml.NodeType != XmlNodeType.Element)
                {
                    continue;
                }
                XElement element = new(xml.LocalName);
                Mark(element, file, lines.LineNumber);
                var isClosed = xml.IsEmptyElement;
                while (xml.MoveToNextAttribute())
                {
                    XAttribute attribute = new(xml.LocalName, xml.Value);
                    element.Add(Mark(attribute, file, lines.LineNumber));
                    Explain(attribute, words);
                }
                root ??= element;
                at?.Add(element);
                at = isClosed ? at : element;
            }
        }
        catch (XmlException fault)
        {
            report($"{file}:{fault.LineNumber}: {fault.Message} The rest of the file is left out.");
            IsCutOff = true;
        }
        above.Add(file);
        root = root is null ? null : Expand(root, file, above);
        above.RemoveAt(above.Count - 1);
        return root;
    }

    /// <summary>
    /// What a file "words.txt" in a folder "pieces" explains, a line each: "font-size body 19". An attribute that it knows takes no other values,
    /// so that all windows keep to the same few.
    /// </summary>
    private ILookup<string, (string Word, string Value)>? Words(string folder)
    {
        if (Find(folder, "words.txt") is not { } path)
        {
            return null;
        }
        if (!_words.TryGetValue(path, out var words))
        {
            words = File.ReadLines(path).Select(line => line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
                .Where(parts => parts is [not "#", _, _, ..])
                .ToLookup(parts => parts[0], parts => (parts[1], parts[2]));
            _words.Add(path, words);
        }
        return words;
    }

    private void Explain(XAttribute attribute, ILookup<string, (string Word, string Value)>? words)
    {
        if (words?.Contains(attribute.Name.LocalName) != true)
        {
            return;
        }
        (string Word, string Value)[] known = [.. words[attribute.Name.LocalName]];
        if (Array.Find(known, entry => entry.Word == attribute.Value).Value is { } value)
        {
            attribute.Value = value;
        }
        else
        {
            Report(attribute, $"\"{attribute.Value}\" is no {attribute.Name}; there are {string.Join(", ", known.Select(entry => entry.Word))}.");
        }
    }

    private XElement Expand(XElement element, string file, List<string> above)
    {
        foreach (var child in element.Elements().ToArray())
        {
            var expanded = Expand(child, file, above);
            if (!ReferenceEquals(expanded, child))
            {
                child.ReplaceWith(expanded);
            }
        }
        return element.Name == "use" ? Use(element, file, above) : element;
    }

    private XElement Use(XElement use, string file, List<string> above)
    {
        var name = use.Attribute("template")?.Value ?? "";
        var path = Find(Path.GetDirectoryName(file) ?? "", name + ".xml");
        if (path is null || above.Contains(path))
        {
            Report(use, path is null ? $"there is no template \"{name}\"." : $"the template \"{name}\" uses itself.");
        }
        if (path is null || above.Contains(path) || Read(File.ReadAllText(path), path, above) is not { } piece)
        {
            return (XElement)Mark(new XElement("node", new XAttribute("name", use.Attribute("name")?.Value ?? name)), file, 0);
        }
        Override(piece, use, "template");
        foreach (var child in use.Elements().ToArray())
        {
            child.Remove();
            if (child.Name != "set")
            {
                piece.Add(child);
            }
            else if (FindDeep(piece, child.Attribute("node")?.Value ?? "") is { } found)
            {
                Override(found, child, "node");
            }
            else
            {
                Report(child, $"there is no node \"{child.Attribute("node")?.Value}\" to set.");
            }
        }
        return piece;
    }

    private static void Override(XElement target, XElement source, string except)
    {
        foreach (var attribute in source.Attributes().Where(a => a.Name != except).ToArray())
        {
            attribute.Remove();
            if (attribute.Name == "component" && target.Attribute("component") is { } components)
            {
                components.Value += " " + attribute.Value;
                continue;
            }
            target.Attribute(attribute.Name)?.Remove();
            target.Add(attribute);
        }
    }

    private static string? Find(string folder, string file)
    {
        if (File.Exists(Path.Combine(folder, file)))
        {
            return Path.Combine(folder, file);
        }
        for (var at = folder; !string.IsNullOrEmpty(at); at = Path.GetDirectoryName(at))
        {
            if (File.Exists(Path.Combine(at, "pieces", file)))
            {
                return Path.Combine(at, "pieces", file);
            }
        }
        return null;
    }

    /// <summary>Finds an element below another by its name, in the order in which <see cref="Node.FindDeep"/> searches.</summary>
    private static XElement? FindDeep(XElement element, string name) =>
        element.Elements().FirstOrDefault(child => child.Name != "add" && (child.Attribute("name")?.Value ?? child.Name.LocalName) == name) ??
        element.Elements().Select(child => FindDeep(child, name)).FirstOrDefault(found => found is not null);
}
