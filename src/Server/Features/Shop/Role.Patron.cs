namespace Server;

public sealed partial class Role
{
    /// <summary>The item whose count decides a patron's rank.</summary>
    public int PatronPoints => (int)World.Constant(EnumConstants.EC_VIPPointsID);

    /// <summary>The rank as a patron, with all that it allows.</summary>
    public VIP Patron => Count(PatronPoints) is var points && Array.FindLast(World.Tables.All<VIP>(), rank => rank.pointneed <= points) is { } reached
        ? reached : new();
}
