namespace Client;

public static partial class WrapSys
{
    [Pending]
    public static string GetCardAttributeTextByProperty(int kind) => "";

    [Pending]
    public static bool CCardSys_IsThousandthByProperty(int kind) => false;
}
