namespace Client;

public static partial class WrapSys
{
    public static bool PetSys_IsSummonFromBagChange => PetSys.Instance.m_isSummonFromBagChange;

    public static void PetSys_SetSummonFromBagChangeState(bool flag) => PetSys.Instance.m_isSummonFromBagChange = flag;

    /// <summary>Presents a pet that has just hatched.</summary>
    public static void PetSys_GetPet(int petUid) => BaseUI.OpenWindow(TarvoWindowEnum.cardGet_ui_window, HandleCardGetWindow.Pet, petUid);

    /// <summary>The attributes and the score of a pet that the script keeps.</summary>
    public static PetSys.PetData PetSys_Reckon(LuaTable pet) => new(PetSys.GetPetInfo(SystemBaseLua.GetLuaTableData(pet)!));

    public static List<PetSys.PetData> AdventureBattleSys_GetOwnedCardList() => PetSys.Instance.m_fightPets;
}
