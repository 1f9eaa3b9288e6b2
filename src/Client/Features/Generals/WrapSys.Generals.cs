namespace Client;

public static partial class WrapSys
{
    [Pending]
    public static string GetCardAttributeTextByProperty(int kind) => "";
}
