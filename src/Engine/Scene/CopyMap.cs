namespace Engine;

/// <summary>Which object of a copied tree stands for which of the original.</summary>
internal sealed class CopyMap
{
    [ThreadStatic]
    private static CopyMap? t_spare;

    private readonly Dictionary<EngineObject, EngineObject> _twins = [];
    private readonly List<(Component From, Component To)> _components = [];

    public static CopyMap Take()
    {
        var map = t_spare ?? new();
        t_spare = null;
        return map;
    }

    public void Return()
    {
        _twins.Clear();
        _components.Clear();
        t_spare = this;
    }

    public void Add(Node from, Node to) => _twins.Add(from, to);

    public void Add(Component from, Component to)
    {
        _twins.Add(from, to);
        _components.Add((from, to));
    }

    public void CopyFields()
    {
        foreach ((var from, var to) in _components)
        {
            ComponentCopier.Of(from.GetType())(from, to, this);
        }
    }

    /// <summary>The twin of an object of the tree; anything else is shared as it is.</summary>
    public T? Twin<T>(T? original) where T : EngineObject =>
        original is null ? null : _twins.TryGetValue(original, out var twin) ? (T)twin : original;
}
