namespace Client;

/// <summary>Whether the hero has received a buff or caused it.</summary>
public enum BuffTipType
{
    Effected = 0,
    Effect = 1,
}
