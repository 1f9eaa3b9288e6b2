namespace Client;

/// <summary>Another player's wings: which, whether they show, and whether his figure is still to be told.</summary>
public sealed class WingShowState(int wingKey, bool isShow, bool isChange)
{
    public int wingKey = wingKey;
    public bool isShow = isShow, isChange = isChange;
}
