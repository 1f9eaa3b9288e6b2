namespace Client;

/// <summary>What the rows of the kind <see cref="RTObjectMainMgr.RTObjectType.Monster"/> describe.</summary>
public sealed class RTMonsterData : RTMonsterBaseData;
