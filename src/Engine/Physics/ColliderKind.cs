namespace Engine;

/// <summary>What a search wants to find: solids and triggers, a bit for each of their layers, all or only those that hear of contacts.</summary>
internal readonly record struct ColliderKind(int Solids, int Triggers, bool OnlyHeard = false)
{
    /// <summary>What a collider can have a contact with: one of both is a trigger, and somebody hears of it.</summary>
    public static ColliderKind Touching(Collider collider)
    {
        var layers = Layers.TouchedBy(collider.Node.Layer);
        return new(collider.IsTrigger ? layers : 0, layers, !collider.IsHeard);
    }

    public static ColliderKind Of(int layers, bool triggers) => new(layers, triggers ? layers : 0);

    public bool IsEmpty => (Solids | Triggers) == 0;

    public bool Has(Collider collider) => ((collider.IsTrigger ? Triggers : Solids) & collider.LayerBit) != 0 && (!OnlyHeard || collider.IsHeard);
}
