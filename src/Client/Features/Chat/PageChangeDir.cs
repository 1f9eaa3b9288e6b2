namespace Client;

/// <summary>Up is towards older lines.</summary>
public enum PageChangeDir
{
    none,
    up,
    down,
}
