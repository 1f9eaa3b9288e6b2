/*
 * Turns the columns of a rank's row into readable lines, and notes on the way which rank first has
 * each right. WriteRights does this once for the ranks, and both GetFunctionOpenLv and
 * GetVipRightsByLv call it before they read the two dictionaries. GetRightsByLv writes all lines
 * of one rank, and GetVipRightsListByLv takes away those that the rank below has too.
 */
namespace Client;

// What each rank allows, as lines to read. They are written when first asked for.
public sealed partial class VipSys
{
    private readonly Dictionary<int, List<string>> m_vipRightsDic = [];

    /// <summary>The lowest rank with a right, by the right's text.</summary>
    private readonly Dictionary<int, int> m_openMinVipLvDic = [];

    /// <summary>The lowest rank that has a right; 0 when none has.</summary>
    public static int GetFunctionOpenLv(EnumText right)
    {
        // The lowest ranks are a by-product of writing the lines, so without this call the
        // dictionary could still be empty.
        Instance?.WriteRights();
        return Instance?.m_openMinVipLvDic.GetValueOrDefault((int)right) ?? 0;
    }

    /// <summary>What a rank has that the one below has not.</summary>
    public List<string>? GetVipRightsByLv(int level)
    {
        WriteRights();
        return m_vipRightsDic.GetValueOrDefault(level);
    }

    /// <summary>
    /// Lines are compared as finished text, so a right whose number grew from 5 to 8 counts as new
    /// and is listed again with the 8.
    /// </summary>
    public List<string> GetVipRightsListByLv(int level)
    {
        var below = level == 0 ? [] : GetRightsByLv(level - 1);
        return GetRightsByLv(level).FindAll(line => !below.Contains(line));
    }

    /// <summary>
    /// A right not seen before falls back on the level itself, which then becomes the minimum. The
    /// order in which ranks are written therefore doesn't matter.
    /// </summary>
    public void InsertMinVipLv(int right, int level) => m_openMinVipLvDic[right] = Math.Min(level, m_openMinVipLvDic.GetValueOrDefault(right, level));

    public List<string> GetRightsByLv(int level)
    {
        const int DyeingRank = 80051, VoiceRank = 30017;
        List<string> lines = [];
        if (GetVipByLv(level) is not { } rank)
        {
            return lines;
        }
        // The base for counts shown as a gain over no rank. Should there be no row 0, the rank is
        // its own base, and from rank 1 on the gain is 0 and gives no line.
        var none = GetVipByLv(0) ?? rank;
        Add(rank.VIPshanghui > 0, 1966);
        Add(rank.VIPfeixie > 0, 8521);
        Add(level >= ConstantsData.GetIntValue(990004), 1967);
        Add(level >= ConstantsData.GetIntValue(1197001), 1972);
        Add(rank.sweeplocked == 1, 1906);
        Add(rank.tentimeslocked == 1, 1907);
        Add(rank.AutoSkillOpen > 0, 1937);
        Count(rank.treasureopen, 1928);
        Add(rank.guoguanReward > 0, 1918, rank.guoguanReward);
        // Tests for equality, so the line belongs to this one rank and isn't repeated in the full
        // lists of higher ones. A missing constant matches no rank.
        Add(level == TableLoader.Instance.Find<Constant>(DyeingRank)?.value, 1934);
        Add(rank.flowertype > 0, 8507, rank.flowertype switch { 1 => 1, 2 => 9, 3 => 99, _ => 0 });
        Count(rank.TaReset, 1939);
        Count(rank.friendNum, 1923);
        Count(rank.friendAssist, 1924);
        Count(rank.fishtimes, 1925);
        Count(rank.physicallimit, 1908);
        Count(rank.sweeptickets, 1909);
        Count(rank.skillpoints, 1910, above: 10);
        Count(SetChanegeVip(level, rank.goldentimes, none.goldentimes), 8510);
        Count(rank.elitetimes, 1912);
        Count(rank.arenatimes, 8514);
        foreach (var (entry, text) in new[] { (6, 1941), (7, 1942), (5, 1943), (10, 1944) })
        {
            // Prices are in thousandths, and a list too short for the entry counts as 1000, the
            // full price, which gives no line.
            var price = entry < rank.discount.Count ? rank.discount[entry] : 1000;
            Add(price <= 999, text, TarvoTools.SetDiscountLocalize(price, 1000) / 100f);
        }
        Count(rank.huanjingtimes, 1945, above: 1);
        Count(rank.jingliTimes, 1926, above: 1);
        Count(rank.specialoffrefreshtimes, 2079);
        Count(rank.robtimes, 1938);
        Count(rank.escorttimes, 1940);
        Count(rank.cardbattletimes, 8518);
        Count(SetChanegeVip(level, rank.ExpElixirTimes, none.ExpElixirTimes), 8519);
        Count(SetChanegeVip(level, rank.talkNum, none.talkNum), 8503);
        Add(rank.cemaAddition > 0, 8504, rank.cemaAddition / 10);
        Add(rank.jingzhouAddition > 0, 8505, rank.jingzhouAddition / 10);
        Add(rank.zhengbaAddition > 0, 8506, rank.zhengbaAddition / 10);
        Count(rank.gonghuiAddTimes, 8508);
        Count(rank.zhaocaiOpen, 8509);
        Count(rank.freeTimes, 8511);
        Count(rank.xiwuTimes, 8512);
        Add(rank.zhaohui > 0, 8516, TarvoTools.SetDiscountLocalize(rank.zhaohui, 10));
        Add(rank.killAddition > 0, 8517, rank.killAddition / 10);
        Add(rank.VIPinvest > 0, 8520);
        Count(rank.QRZtimes, 1964);
        Count(rank.Sltimes, 1973);
        Add(rank.VIPhongbao > 1 && !Edition.CheckIsPrePublish(), 8523);
        var (hasSkills, byRank) = (ConstantsData.CheckFunctionIsOn(EnumFunctionID.VIPSkill), ConstantsData.GetIntValue(EnumConstants.EC_PatronSkillsByRank));
        Add(hasSkills && rank.VIPskill >= 1 && rank.VIPskill < byRank, 1968);
        Add(hasSkills && rank.VIPskill > byRank, 1969);
        Count(ConstantsData.CheckFunctionIsOn(EnumFunctionID.ClearEvil) ? rank.chue : 0, 1970);
        var bubble = rank.newbubble > 0 ? CChatSys.Instance.GetResByBubbleId(rank.newbubble) : null;
        Add(bubble != null, 9031, bubble?.name);
        Add(rank.newcolor > 0, rank.newcolor);
        // This line and the next go straight into the list and not through Add, so no lowest rank
        // is noted for them.
        if (level >= ConstantsData.GetIntValue(VoiceRank) && !Edition.CheckIsKoreaChannel())
        {
            lines.Add(TextData.GetText(EnumText.ET_VIPVoiceChat));
        }
        if (level > 1)
        {
            lines.Add(TextData.GetText(EnumText.ET_VipCludePre, $"{level - 1}"));
        }
        return lines;

        // The count must exceed the threshold: with above at 10, a count of 10 gives no line and
        // 11 does.
        void Count(int count, int text, int above = 0) => Add(count > above, text, count);

        // Writes the line and notes its rank together, so the two can't drift apart. Numbers are
        // formatted without regard to the device's language: 8.5 doesn't turn into 8,5.
        void Add(bool isGranted, int text, object? value = null)
        {
            if (isGranted)
            {
                lines.Add(value == null ? TextData.GetText(text) : TextData.GetText(text, Convert.ToString(value, CultureInfo.InvariantCulture)));
                InsertMinVipLv(text, level);
            }
        }
    }

    private void WriteRights()
    {
        // The choice between the ranks and the empty list is made once, before the loop, so
        // filling the dictionary doesn't end it early. Later calls find it filled and do nothing.
        // The row with the card's id is passed over as no real rank.
        foreach (var rank in m_vipRightsDic.Count == 0 ? Ranks.Where(rank => rank.ID != Vip_Card_ID) : [])
        {
            m_vipRightsDic[rank.ID] = GetVipRightsListByLv(rank.ID);
        }
    }
}
