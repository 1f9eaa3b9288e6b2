namespace Client;

/// <summary>How other players' weapons look.</summary>
[Pending]
public sealed partial class WeaponModelSys
{
    public static string getHaloEffect(object? fuwenInfo) => "";
}
