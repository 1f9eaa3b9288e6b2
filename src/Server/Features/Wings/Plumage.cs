namespace Server;

/// <summary>A role's wings.</summary>
[Stored("wings")]
public sealed class Plumage
{
    public List<WingInfo> Wings = [];

    /// <summary>The series and the grade whose look is worn; 0 for none.</summary>
    public int Worn, Look;

    public WingSoulSkill? SoulSkill;

    public int WornKey => Find(Worn) is { } wing ? (Worn * 10000) + (Look * 100) + wing.star_level : 0;

    public WingInfo? Find(int series) => Wings.Find(wing => wing.wing_id == series);

    public WingInfo Require(int series) => Find(series).OrRefuse(CS_ERRNO.ERROR_WING_IS_NOT_HAVE);
}
