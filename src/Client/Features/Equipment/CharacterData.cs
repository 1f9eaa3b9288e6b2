namespace Client;

/// <summary>A way to fight that a hero can begin with.</summary>
public sealed class CharacterData(ResCharacterCreate row)
{
    public ResCharacterCreate Row { get; } = row;

    public int m_profession { get; } = 1;
}
