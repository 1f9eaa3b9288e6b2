namespace Client;

/// <summary>The wardrobe.</summary>
[Pending]
public sealed class ShizhuangMainWindow
{
    /// <summary>The clothes that go with the fewest stars of what is worn.</summary>
    public static int getCurSuitAvatarId(int minStar, Sex sex) => CClothesSys.Instance.getCurSuitAvatarId(minStar, 0, sex);
}
