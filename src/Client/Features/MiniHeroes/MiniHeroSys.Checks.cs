/*
 * Answers what can be done for the owned mini heroes: raise a picture, fill a bundle, activate
 * one, or collect a gift. CheckPrimaryIconShowRedPoint joins these answers, and Init binds it to
 * the red point graph. Nothing is stored here: each answer is worked out anew from the tables, the
 * bag, and the hero list and gifts that the server handlers keep up to date.
 */
namespace Client;

/// <summary>What the red points stand for.</summary>
public sealed partial class MiniHeroSys
{
    /// <summary>
    /// The limit for a married player is read from the constant numbered right after
    /// EC_RewardsAlone, so those two must stay neighbours.
    /// </summary>
    private const int MarriedConstant = (int)EnumConstants.EC_RewardsAlone + 1;

    /// <summary>The pictures of a library, those of the libraries in it last. One that holds itself is opened once.</summary>
    public List<int> GetPicListByLibID(int libID)
    {
        List<int> libraries = [libID], pictures = [];
        // The list grows while it is walked, which a foreach would not survive. If library 1 holds
        // 10, library 2 and 11, and library 2 holds 20 and library 1, the result is 10, 11, 20.
        for (var next = 0; next < libraries.Count; next++)
        {
            foreach (var line in TableLoader.Instance.Find<RateDrop>(libraries[next])?.items ?? [])
            {
                // An id with a RateDrop row counts as a library, any other as a picture.
                if (TableLoader.Instance.Find<RateDrop>(line.id) == null)
                {
                    pictures.Add(line.id);
                }
                else if (!libraries.Contains(line.id))
                {
                    libraries.Add(line.id);
                }
            }
        }
        return pictures;
    }

    public bool CheckMiniHeroHasPic(long guid, int picID) => GetMiniHeroByGuid(guid)?.CheckHasPicture(picID) == true;

    /// <summary>
    /// The cost comes from the row of the present level, so a picture below level 1, which has no
    /// row, can't be raised.
    /// </summary>
    public bool CheckMIniHeroPicCanLevelUp(MiniHeroData? data, int picID) =>
        data?.GetPicture(picID) is { resData: { } row } picture
        && TableLoader.Instance.Find<ResPicture>(picID) is { cost_id: var kind } && data.pictureChips.Find(pieces => pieces.id == kind) is { } pieces
        && picture.level < ConstantsData.GetIntValue(EnumConstants.EC_HighestPicture) && pieces.num >= row.cost_num;

    public bool CheckPicCanLevelUpInCityLib(MiniHeroData? data, int libID) =>
        GetPicListByLibID(libID).Exists(picture => CheckMIniHeroPicCanLevelUp(data, picture));

    public bool CheckMiniHeroHasPicCanLevelUp(MiniHeroData? data) =>
        TableLoader.Instance.Find<ResTravelRegion>(data?.resData?.regionID
            ?? 0)?.city.Exists(city => CheckPicCanLevelUpInCityLib(data, city.picture_lib)) == true;

    /// <summary>
    /// Inactive mini heroes count here too.
    /// </summary>
    public bool CheckPicCanLevelUpAll() => _m_MiniHeroList.Exists(CheckMiniHeroHasPicCanLevelUp);

    /// <summary>
    /// A missing m_state counts as being at home.
    /// </summary>
    public bool CheckMiniHeroHasFood(MiniHeroData? data) => CanTake(data, Food);

    public bool CheckMiniHeroHasEquip(MiniHeroData? data) => CanTake(data, Gear);

    public bool CheckMiniHeroHasAnythingCanUse(MiniHeroData? data) => CheckMiniHeroHasFood(data) || CheckMiniHeroHasEquip(data);

    public bool CheckAllMiniHerosHasAnythingCanUse() => _m_MiniHeroList.Exists(owned => owned.isActive && CheckMiniHeroHasAnythingCanUse(owned));

    /// <summary>The house is full.</summary>
    public bool CheckActivedMiniHeroNumMax() => _m_MiniHeroList.Count(owned => owned.isActive)
        >= ConstantsData.GetIntValue(MarriageSys.Instance.GetCurMarriage() != null ? MarriedConstant : (int)EnumConstants.EC_RewardsAlone);

    public bool CheckMiniHeroCanBeActived() => !CheckActivedMiniHeroNumMax() && _m_MiniHeroList.Exists(owned => !owned.isActive);

    /// <summary>
    /// Counting the keys is enough, because HasGotReward removes a mini hero's entry with its last
    /// gift.
    /// </summary>
    public bool CheckPrimaryIconShowRedPoint() =>
        CheckPicCanLevelUpAll() || CheckAllMiniHerosHasAnythingCanUse() || CheckMiniHeroCanBeActived() || m_rewardDic.Count > 0;

    /// <summary>Nothing is packed for one who is on the road.</summary>
    private bool CanTake(MiniHeroData? data, int type) =>
        data != null && data.m_state?.is_out != true && CheckCurMiniHeroGearHasEmptyByType(data, type) && PackSys.Instance.GetItemByType(type).Count > 0;
}
