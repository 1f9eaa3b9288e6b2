namespace Server;

/// <summary>What makes a role a hero: looks, growth, and where it stands.</summary>
[Stored("Hero")]
public sealed class Hero
{
    public int Level = 1;
    public int Experience;

    /// <summary>The row of the looks.</summary>
    public int Model;

    /// <summary>The row of the profession that was chosen first.</summary>
    public int Character;

    public int Created;
    public int LastSeen;
    public int Map = 112;
    public Possition Position = new() { x = 400, z = -800 };
}
