using tarvo;

namespace tarvo_resource;

public partial class ResMount
{
    public const int TopLevel = 5, TopAwakening = 6;

    /// <summary>The <see cref="Type"/> of what a hero turns into.</summary>
    public const int Transformation = 4;

    /// <summary>Species above this one are shown with the models of monsters.</summary>
    public const int LastBeast = 2000;

    /// <summary>How much a mount counts after so many infusions.</summary>
    public float FactorOf(int infusions) => (zhulingPercent * infusions / 1000f) + 1;

    public static bool MayBeRiddenIn(enPworldMapType map) =>
        map is not ((>= enPworldMapType.enPworldMapType_OnlienFuben and <= enPworldMapType.enPworldMapType_SingleClimbeTower)
        or (>= enPworldMapType.enPworldMapType_WeaponKingWaiting and <= enPworldMapType.enPworldMapType_GuoGuanZhanJiang)
        or enPworldMapType.enPworldMapType_GuildCityBattle or enPworldMapType.enPworldMapType_AcrossBoss or enPworldMapType.enPworldMapType_Mystery);
}
