namespace Client;

/// <summary>Small heroes who go along.</summary>
[Pending]
[RegisterSystem(typeof(MiniHeroSys), isInitNeed: false)]
public sealed class MiniHeroSys : TCoreSystem<MiniHeroSys>
{
    public void InitMiniHeroData(int type) { }

    /// <summary>What a small hero takes on his journey.</summary>
    public sealed class MiniHeroEquipData
    {
        public long belongRid;
    }
}
