namespace tarvo_resource;

public partial class ResCardWakeUp
{
    /// <summary>What the whole awakening adds, in thousandths of what his stars give.</summary>
    public int WholeShare() => wakePropertyRatio + (wakeNum * inputPropertyRatio);
}
