namespace Client;

/// <summary>What it takes to start a dungeon.</summary>
public sealed class FuBenMapData(SingleFubenEnterInfo enterInfo) : SingleMapData
{
    public readonly SingleFubenEnterInfo enterInfo = enterInfo;
}
