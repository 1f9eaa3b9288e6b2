namespace Client;

/// <summary>A way back to one's feet.</summary>
public enum RevieType
{
    Safe_Revive = 0,
    Money_Revive = 1,
    Power_Revive = 2,
    OutFuben_Rvive = 3,
}
