namespace Client;

/// <summary>With whom a mini hero stays when its parents part.</summary>
public enum MiniHeroDivorceType
{
    Belong_Mine = 1,
    Belong_Partner = 2,
}
