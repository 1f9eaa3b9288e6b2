/*
 * Reads the .proto files of a package into one model of messages, fields and enumerations, line by
 * line with regular expressions. Read goes over the lines twice: first it collects the type names,
 * so that a field can use a type declared later or in another file, then it fills in fields and
 * members. A line that fits none of the patterns is an error, so nothing in the schema is skipped
 * unnoticed. RecordWriter and KeyWriter work from the result.
 */
using System.Text.RegularExpressions;

namespace RecordGenerator;

internal enum Rule
{
    Required,
    Optional,
    Repeated,
}

internal enum Kind
{
    Scalar,
    Message,
    Enum,
}

/// <summary>
/// Default is the text as written in the schema, or null when the field has none.
/// </summary>
internal sealed record ProtoField(Rule Rule, string Type, Kind Kind, string Name, int Tag, string? Default);

internal sealed record ProtoMessage(string Name, List<ProtoField> Fields);

internal sealed record ProtoEnum(string Name, List<(string Name, int Number)> Members);

/// <summary>The .proto files of one package, in the plain form that the schema keeps to: messages and enumerations at the top level.</summary>
internal sealed partial class ProtoFile(string package)
{
    private static readonly HashSet<string> s_scalars =
        ["double", "float", "int32", "int64", "uint32", "uint64", "fixed32", "fixed64", "bool", "string", "bytes"];

    public string Package { get; } = package;

    public List<ProtoMessage> Messages { get; } = [];

    public List<ProtoEnum> Enums { get; } = [];

    /// <summary>
    /// Reads only as far as the first package line. The result is the key by which the files are
    /// grouped.
    /// </summary>
    public static string PackageOf(string path) => File.ReadLines(path).Select(l => PackageLine().Match(l)).FirstOrDefault(m => m.Success)?.Groups[1].Value
        ?? throw new SchemaException(path, 1, "no package");

    /// <param name="package">Its files, which know each other's types and add fields to each other's messages.</param>
    public static ProtoFile Read(IGrouping<string, string> package)
    {
        // Kept as an array because it is walked twice. The index starts at 0, so errors report i +
        // 1.
        var lines = package.SelectMany(path => File.ReadLines(path).Select((line, i) => (path, i, line))).ToArray();
        var file = new ProtoFile(package.Key);
        // A null value marks an enumeration; messages have their object here from the start.
        var types = new Dictionary<string, ProtoMessage?>();
        foreach (var (path, i, line) in lines)
        {
            // "extend" declares no type, it only names a message to add to. TryAdd fails when the
            // name is taken, be it by a message or an enumeration.
            if (HeadLine().Match(line) is { Success: true } head && head.Groups[1].Value != "extend"
                && !types.TryAdd(head.Groups[2].Value, head.Groups[1].Value == "enum" ? null : new(head.Groups[2].Value, [])))
            {
                throw new SchemaException(path, i + 1, $"the package has a type {head.Groups[2].Value} already");
            }
        }
        file.Messages.AddRange(types.Values.OfType<ProtoMessage>());
        var fields = new List<ProtoField>();
        var name = "";
        foreach (var (path, i, line) in lines)
        {
            if (HeadLine().Match(line) is { Success: true } head)
            {
                name = head.Groups[2].Value;
                if (head.Groups[1].Value == "enum")
                {
                    file.Enums.Add(new(name, []));
                }
                else
                {
                    // A message and its extensions fill the same list. To extend an unknown name
                    // or an enumeration gives null, and so the error.
                    fields = types.GetValueOrDefault(name)?.Fields ?? throw new SchemaException(path, i + 1, $"there is no message {name}");
                }
            }
            else if (FieldLine().Match(line) is { Success: true } field)
            {
                var type = field.Groups["type"].Value;
                var kind = s_scalars.Contains(type) ? Kind.Scalar
                    : !types.TryGetValue(type, out var known) ? throw new SchemaException(path, i + 1, $"there is no type {type}")
                    : known == null ? Kind.Enum : Kind.Message;
                // "  optional int32 level = 3 [default = 1];" gives Optional, "int32", Scalar,
                // "level", 3 and "1".
                var added = new ProtoField(
                    Enum.Parse<Rule>(field.Groups["rule"].Value, ignoreCase: true), type, kind, field.Groups["name"].Value,
                    int.Parse(field.Groups["tag"].Value), field.Groups["default"] is { Success: true } d ? d.Value : null);
                // Extensions are checked too, since they share the list with the message's own
                // fields.
                if (fields.Any(f => f.Name == added.Name || f.Tag == added.Tag))
                {
                    throw new SchemaException(path, i + 1, $"{name} has the name {added.Name} or the tag {added.Tag} already");
                }
                fields.Add(added);
            }
            else if (MemberLine().Match(line) is { Success: true } member)
            {
                // Belongs to the enumeration whose head was read last.
                file.Enums[^1].Members.Add((member.Groups[1].Value, int.Parse(member.Groups[2].Value)));
            }
            else if (!OtherLine().IsMatch(line))
            {
                throw new SchemaException(path, i + 1, $"cannot read \"{line.Trim()}\"");
            }
        }
        foreach (var message in file.Messages)
        {
            // Extensions may have added lower tags at the end. The writers take the fields in this
            // order, so records are written by rising tag.
            message.Fields.Sort((a, b) => a.Tag.CompareTo(b.Tag));
        }
        return file;
    }

    [GeneratedRegex(@"^package ([\w.]+);$")]
    private static partial Regex PackageLine();

    /// <summary>
    /// Heads must start the line: an indented, nested type matches no pattern and is reported.
    /// </summary>
    [GeneratedRegex(@"^(message|enum|extend) (\w+) \{$")]
    private static partial Regex HeadLine();

    /// <summary>
    /// A package of one word before the type, as in ".client.Item", is dropped; the type is then
    /// looked up in this package.
    /// </summary>
    [GeneratedRegex(@"^  (?<rule>required|optional|repeated) (?:\.\w+\.)?(?<type>\w+) (?<name>\w+) = (?<tag>\d+)(?: \[default = (?<default>-?\w+)\])?;$")]
    private static partial Regex FieldLine();

    [GeneratedRegex(@"^  (\w+) = (-?\d+);$")]
    private static partial Regex MemberLine();

    /// <summary>
    /// Lines that are accepted but carry nothing for the model; the empty alternative at the end
    /// lets blank lines through.
    /// </summary>
    [GeneratedRegex(@"^(\}|//.*|syntax = ""proto2"";|package [\w.]+;|import ""\w+\.proto"";|  extensions \d+ to \d+;|)$")]
    private static partial Regex OtherLine();
}
