namespace Client;

/// <summary>The groups of ways to grow stronger.</summary>
public enum StrengthenSystem
{
    Equipment = 1,
    Card,
    Pet,
    Gem,
    Ornament,
    Wing,
    Cloth,
    Antiquated_Gem,
    Skill,
    Constellation,
    Phalanx,
    Artifact,
}
