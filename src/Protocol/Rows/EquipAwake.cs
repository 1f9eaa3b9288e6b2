namespace tarvo_resource;

public partial class EquipAwake
{
    /// <summary>What a piece of equipment with these stars gives, from health to critical.</summary>
    public int[] BasicsOf(ResItem piece, EquipUpgrade strength) => [.. piece.Basics().Zip(strength.Basics(), Grow)];

    /// <summary>Its power, to which polishing adds.</summary>
    public int PowerOf(ResItem piece, EquipUpgrade strength) => Grow(piece.score, strength.score) + extrascore;

    private int Grow(int own, float strength) => (int)(own * fightCoef * strength);
}
