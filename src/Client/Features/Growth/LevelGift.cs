namespace Client;

/// <summary>What the server has paid for a level. It is shown until the player takes it, or its seconds are over.</summary>
public sealed class LevelGift(int level)
{
    private const int SecondsToClaim = 918001;

    public int Level { get; } = level;

    /// <summary>Some of it depends on the weapon that the hero bears at that moment.</summary>
    public List<Reward> Items { get; } =
        TableLoader.Instance.Find<Reskeylevel>(level)?.ItemsFor(TableLoader.Instance, EquipSys.Instance.GetCurMainWeaponSet()) ?? [];

    public float SecondsLeft { get; set; } = ConstantsData.GetValue(SecondsToClaim);

    /// <summary>Of a level that was gained before this one was taken.</summary>
    public LevelGift? Next { get; set; }

    public LevelGift Last => Next?.Last ?? this;

    /// <summary>The gift waits for the end of a fight, and the news of the level doesn't.</summary>
    public bool IsLevelTold { get; set; }
}
