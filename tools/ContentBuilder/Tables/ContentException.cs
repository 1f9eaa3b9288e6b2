namespace ContentBuilder;

/// <summary>The sources of the world have faults; each message names the file, the line and what to do.</summary>
internal sealed class ContentException(IReadOnlyCollection<string> faults) : Exception(string.Join('\n', faults));
