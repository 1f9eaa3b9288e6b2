namespace Client;

/// <summary>The hero is near something to gather.</summary>
public sealed class OnCollectionHandle : NearbyTriggerHandle<OnCollectionHandle>
{
    protected override int KeyLength => 3;

    protected override bool IsNamed(SceneTableData thing, List<int> key) =>
        thing.SceneCollectionId is { } id && (id.type, id.seq, id.country) == (key[0], key[1], key[2]);
}
