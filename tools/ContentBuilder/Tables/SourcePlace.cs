namespace ContentBuilder;

/// <summary>A line of a source file.</summary>
internal readonly record struct SourcePlace(string File, int Line)
{
    public override string ToString() => $"{File}({Line})";
}
