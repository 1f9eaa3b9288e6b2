/*
 * Lists the pet windows for the tour, with the ids some of them need. The details window depends
 * on a fighting pet, because opening it reads the first entry of m_fightPets.
 */
namespace Client;

internal sealed class PetsTour : Tour
{
    private const int Fox = 430001, Bite = 430000, Trait = 430101;

    public override TourStop[] Stops =>
    [
        new("chongwu_shangzhen_ui_window"),
        new("chongwu_tips_ui_window") { States = [Bite, Trait] },
        new(TarvoWindowEnum.card_tips_ui_chongwu_window) { States = [Fox] },
        new(TarvoWindowEnum.chongwu_details_ui_window)
        {
            When = () => PetSys.Instance.m_fightPets.Count > 0,
            Open = _ => BaseUI.OpenWindow(
                TarvoWindowEnum.chongwu_details_ui_window, 1,
                new RankInfo { rid = CAccMgr.Instance.RID, pet = PetSys.Instance.m_fightPets[0].m_petInfo.petID }),
        },
    ];
}
