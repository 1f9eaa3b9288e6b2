namespace Client;

/// <summary>Which artifact floats beside a player.</summary>
public sealed class ShenqiShowState
{
    public int shenqiFashionID;
    public SCWarArtifactClientInfoRsp? shenqi;
    public bool isShow;
    public bool changeShowState;
}
