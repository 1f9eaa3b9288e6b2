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

internal sealed record ProtoField(Rule Rule, string Type, Kind Kind, string Name, int Tag, string? Default);

internal sealed record ProtoMessage(string Name, List<ProtoField> Fields);

internal sealed record ProtoEnum(string Name, List<(string Name, int Number)> Members);

/// <summary>A .proto file of the plain form that the schema keeps to: one package, messages and enumerations at the top level.</summary>
internal sealed partial class ProtoFile(string package)
{
    private static readonly HashSet<string> s_scalars =
        ["double", "float", "int32", "int64", "uint32", "uint64", "fixed32", "fixed64", "bool", "string", "bytes"];

    public string Package { get; } = package;

    public List<ProtoMessage> Messages { get; } = [];

    public List<ProtoEnum> Enums { get; } = [];

    public static ProtoFile Read(string path)
    {
        var lines = File.ReadAllLines(path);
        var package = lines.Select(l => PackageLine().Match(l)).FirstOrDefault(m => m.Success)?.Groups[1].Value
            ?? throw new SchemaException(path, 1, "no package");
        var file = new ProtoFile(package);
        var enums = lines.Select(l => HeadLine().Match(l)).Where(m => m.Groups[1].Value == "enum").Select(m => m.Groups[2].Value).ToHashSet();
        var messages = lines.Select(l => HeadLine().Match(l)).Where(m => m.Groups[1].Value == "message").Select(m => m.Groups[2].Value).ToHashSet();
        for (var i = 0; i < lines.Length; i++)
        {
            var line = lines[i];
            if (HeadLine().Match(line) is { Success: true } head)
            {
                if (head.Groups[1].Value == "enum")
                {
                    file.Enums.Add(new(head.Groups[2].Value, []));
                }
                else
                {
                    file.Messages.Add(new(head.Groups[2].Value, []));
                }
            }
            else if (FieldLine().Match(line) is { Success: true } field)
            {
                var type = field.Groups["type"].Value;
                var kind = s_scalars.Contains(type) ? Kind.Scalar
                    : enums.Contains(type) ? Kind.Enum
                    : messages.Contains(type) ? Kind.Message
                    : throw new SchemaException(path, i + 1, $"there is no type {type}");
                var added = new ProtoField(
                    Enum.Parse<Rule>(field.Groups["rule"].Value, ignoreCase: true), type, kind, field.Groups["name"].Value,
                    int.Parse(field.Groups["tag"].Value), field.Groups["default"] is { Success: true } d ? d.Value : null);
                var fields = file.Messages[^1].Fields;
                if (fields.Any(f => f.Name == added.Name || f.Tag == added.Tag))
                {
                    throw new SchemaException(path, i + 1, $"{file.Messages[^1].Name} has the name {added.Name} or the tag {added.Tag} already");
                }
                fields.Add(added);
            }
            else if (MemberLine().Match(line) is { Success: true } member)
            {
                file.Enums[^1].Members.Add((member.Groups[1].Value, int.Parse(member.Groups[2].Value)));
            }
            else if (!OtherLine().IsMatch(line))
            {
                throw new SchemaException(path, i + 1, $"cannot read \"{line.Trim()}\"");
            }
        }
        foreach (var message in file.Messages)
        {
            message.Fields.Sort((a, b) => a.Tag.CompareTo(b.Tag));
        }
        return file;
    }

    [GeneratedRegex(@"^package ([\w.]+);$")]
    private static partial Regex PackageLine();

    [GeneratedRegex(@"^(message|enum) (\w+) \{$")]
    private static partial Regex HeadLine();

    [GeneratedRegex(@"^  (?<rule>required|optional|repeated) (?:\.\w+\.)?(?<type>\w+) (?<name>\w+) = (?<tag>\d+)(?: \[default = (?<default>-?\w+)\])?;$")]
    private static partial Regex FieldLine();

    [GeneratedRegex(@"^  (\w+) = (-?\d+);$")]
    private static partial Regex MemberLine();

    [GeneratedRegex(@"^(\}|//.*|syntax = ""proto2"";|package [\w.]+;|)$")]
    private static partial Regex OtherLine();
}
