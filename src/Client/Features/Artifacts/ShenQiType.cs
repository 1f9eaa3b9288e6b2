namespace Client;

/// <summary>The kinds of artifacts; a hero has one of each at most.</summary>
public enum ShenQiType
{
    None,
    ShenQi,
    FaQi,
    YuXi,
}
