namespace tarvo_resource;

public partial class MountID
{
    /// <summary>Also equal to the server's records of a mount of this species and level.</summary>
    public override bool Equals(object? other) => other switch
    {
        MountID key => Equals(key),
        tarvo.MountInfo mount => mount.id == Species && mount.adv == Level,
        tarvo.viewModelMount mount => mount.id == Species && mount.adv == Level,
        _ => false,
    };
}
