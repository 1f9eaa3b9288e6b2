namespace Client;

/// <summary>Display flags that depend on the edition.</summary>
public sealed class LocalSys
{
    private static LocalSys? s_instance;

    public static LocalSys Instance => s_instance ??= new LocalSys();

    public int MainUIBottomWidth { get; set; }

    public bool IsKRM { get; set; }

    public void Init(int platId)
    {
        IsKRM = platId is 300001 or 300002;
        MainUIBottomWidth = IsKRM ? 84 : 74;
    }

    public bool CheckIsPrePublish() => false;
}
