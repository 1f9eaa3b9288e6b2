/*
 * Supplies calendar row 41, three map ids and the offsets that the base adds to text and constant
 * numbers: GetText(5) asks for text 205.
 */
using Client;

namespace WeaponKingActivity;

public sealed class MarriageContestConfig(ConfigType selectMode) : BaseConfig(selectMode)
{
    protected override void InitConfigInfo()
    {
        (CAMPAIGNID, TextOffset, ConstantOffset) = (41, 200, 196800);
        WaitMapID = ConstantsData.GetIntValue((int)EnumConstants.BiWuZhaoQin_WaitMapId);
        MeleeMapID = ConstantsData.GetIntValue((int)EnumConstants.BiWuZhaoQin_MeleeMapId);
        DuelMapID = ConstantsData.GetIntValue((int)EnumConstants.BiWuZhaoQin_DuelMapId);
    }
}
