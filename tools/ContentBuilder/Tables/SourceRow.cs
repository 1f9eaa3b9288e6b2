using Protocol;

namespace ContentBuilder;

/// <summary>A row with the line that it was written on.</summary>
internal sealed record SourceRow(WireRecord Row, SourcePlace Place);
