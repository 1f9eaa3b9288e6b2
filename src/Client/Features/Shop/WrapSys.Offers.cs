namespace Client;

/// <summary>What the shop offers by itself when the hero runs low on something.</summary>
public static partial class WrapSys
{
    [Pending]
    public static ResPushStore? PushStoreSys_GetHeroResPushStore(int type, int param) => null;

    [Pending]
    public static void PushStoreSys_AddHeroPushStore(ResPushStore? offer) { }
}
