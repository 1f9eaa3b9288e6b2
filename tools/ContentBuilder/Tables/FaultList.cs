namespace ContentBuilder;

/// <summary>Collects what is wrong with the sources, so that one run tells all of it.</summary>
internal sealed class FaultList
{
    private readonly List<string> _faults = [];

    public void Add(SourcePlace place, string text) => _faults.Add($"{place}: {text}");

    public void Add(string table, string text) => _faults.Add($"{table}: {text}");

    public void ThrowIfAny()
    {
        if (_faults.Count > 0)
        {
            throw new ContentException(_faults);
        }
    }
}
