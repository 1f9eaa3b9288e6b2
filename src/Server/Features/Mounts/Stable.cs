namespace Server;

/// <summary>A role's mounts.</summary>
[Stored("stable")]
public sealed class Stable
{
    public List<MountInfo> Mounts = [];

    /// <summary>The species under the hero, which need not be his; 0 on foot.</summary>
    public int Ridden;

    public int Skill;

    /// <summary>The species that may be tried now; 0 for none.</summary>
    public int Offered;

    public bool HasTried;

    /// <summary>A trial has ended while the player was away.</summary>
    public SCMountSampleExpirePush? Expired;

    public MountInfo? Find(int species) => Mounts.Find(mount => mount.id == species);

    public MountInfo Require(int species) => Find(species).OrRefuse(CS_ERRNO.ERRNO_MOUNT_NOT_OWNED);
}
