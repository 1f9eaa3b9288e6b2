namespace GenericPool;

/// <summary>Copies of one template; idle ones are hidden.</summary>
public class TemplateObjectPool : Component, IObjectPool, IObjectPool<Node>
{
    protected readonly ObjectPool<Node> InnerPool;

    public TemplateObjectPool() => InnerPool = new Copies(CreateObjectFromPrefab);

    public Node? Prefab { get; set; }

    /// <summary>Where the template was taken from, when it has a path.</summary>
    public string prefabPath = "";

    private sealed class Copies(Func<Node> make) : ObjectPool<Node>(make)
    {
        public override void Shutdown()
        {
            foreach (var idle in PooledObjects)
            {
                idle.Destroy();
            }
            base.Shutdown();
        }

        protected override void DestroyObject(Node o) => o.Destroy();
    }

    /// <summary>An empty node when there is no template.</summary>
    public Node CreateObjectFromPrefab()
    {
        var made = Prefab?.Copy() ?? new Node("missing");
        made.SetActive(false);
        return made;
    }

    public virtual Node Get()
    {
        var taken = InnerPool.Get();
        while (taken.IsDestroyed)
        {
            taken = InnerPool.Get();
        }
        taken.SetActive(true);
        return taken;
    }

    object IObjectPool.Get() => Get();

    public virtual bool Return(Node? o)
    {
        o?.SetActive(false);
        return InnerPool.Return(o);
    }

    bool IObjectPool.Return(object? o) => Return(o as Node);

    public virtual void Shutdown() => InnerPool.Shutdown();

    public virtual void PreWarm(int warmCount) => InnerPool.PreWarm(warmCount);

    protected override void OnDestroyed() => Shutdown();
}
