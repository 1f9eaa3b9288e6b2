namespace Client;

/// <summary>The hero is near somebody.</summary>
public sealed class OnTriggerNpcHandle : NearbyTriggerHandle<OnTriggerNpcHandle>
{
    protected override int KeyLength => 1;

    protected override bool IsNamed(SceneTableData thing, List<int> key) => thing.m_sceneNPC?.ID == key[0];
}
