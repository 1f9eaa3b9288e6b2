namespace Client;

/// <summary>Which artifact floats beside a player.</summary>
public sealed class ShenqiShowState
{
    public int shenqiFashionID;
    public SCWarArtifactClientInfoRsp? shenqi;
    public bool isShow;
    public bool changeShowState;

    /// <summary>The row of its present grade.</summary>
    [Pending]
    public ResShenqi? Row => null;
}
