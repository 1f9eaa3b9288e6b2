namespace Client.Tests;

/// <summary>A line of the contract with the scripts: one form of a function, or a field.</summary>
public sealed record FacadeName(string Name, string Kind, string[] Parameters, string Result, string Sample)
{
    public static FacadeName[] All { get; } =
    [
        .. File.ReadLines(Path.Combine(Engine.Folders.Package, "..", "..", "schema", "facade.tsv")).Skip(1).Select(line => (line + "\t").Split('\t'))
            .Select(cells => new FacadeName(cells[0], cells[1], cells[2].Split(' ', StringSplitOptions.RemoveEmptyEntries), cells[3], cells[5])),
    ];

    public bool IsFunction => Kind == "function";

    public override string ToString() => IsFunction ? $"{Name}({string.Join(", ", Parameters)})" : Name;
}
