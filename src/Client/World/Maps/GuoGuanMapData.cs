namespace Client;

/// <summary>What it takes to start a gate.</summary>
public sealed class GuoGuanMapData(GuoGuanEnterInfo enterInfo) : SingleMapData
{
    public readonly GuoGuanEnterInfo enterInfo = enterInfo;
}
