/*
 * Supplies calendar row 19 and three map ids; both offsets stay 0, so text and constant numbers
 * are used as they are given.
 */
using Client;

namespace WeaponKingActivity;

public sealed class WeaponKingConfig(ConfigType selectMode) : BaseConfig(selectMode)
{
    protected override void InitConfigInfo()
    {
        CAMPAIGNID = 19;
        WaitMapID = ConstantsData.GetIntValue((int)EnumConstants.WeaponKing_WaitMapId);
        MeleeMapID = ConstantsData.GetIntValue((int)EnumConstants.WeaponKing_MeleeMapId);
        DuelMapID = ConstantsData.GetIntValue((int)EnumConstants.WeaponKing_DuelMapId);
    }
}
