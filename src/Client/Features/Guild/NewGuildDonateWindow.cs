/*
 * Draws the donation cards and sends the chosen gift. InitWindow reads the VIP extra, then fills
 * texts, buttons and counters; a click goes through the price checks in GuildDonate to the server,
 * and OnDonated raises the local count and draws again. Limit, Given and Earners are read afresh
 * at each use, while IsHintDonateInfo keeps the result of the last button refresh.
 */
namespace Client;

/// <summary>Three ways to give to the guild, a few times a day. Patrons may give the greatest gift more often.</summary>
public sealed class NewGuildDonateWindow : GuildWindow
{
    private const string Red = "[f82b2b]", Green = "[4be432]", Option = "donate_";
    private const int Greatest = 3, GuildExperience = 100100, GuildMedals = 100130;

    private static readonly string[] s_reported = ["略尽绵力", "慷慨解囊", "鼎力相助"];

    private int m_state, m_VipExtraTimes;
    /// <summary>
    /// True when a gift no longer earns guild experience; it greys the buttons, and GuildDonate
    /// takes the reward from it.
    /// </summary>
    private bool IsHintDonateInfo;

    private static int Limit => ConstantsData.GetIntValue(EnumConstants.GuildDonateRewardCount);

    /// <summary>
    /// Without guild data this reads as 0 gifts.
    /// </summary>
    private static int Given => Guilds.getGuildInfo()?.donate_times ?? 0;

    private static int Earners => Guilds.GetCanGainExpMemberNum(GuildActivity.Donate);

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        (m_state, m_VipExtraTimes) = (state, open ? VipSys.Instance.GetCurrentVip()?.gonghuiAddTimes ?? 0 : 0);
        if (open)
        {
            SetTransActive();
            InitWindowDetial();
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        // The handlers stay while the window is closed, which is why OnGuildGrew tests m_open.
        EventSys.Instance.AddHandler(Event.Guild_ChangeGuildLevel, OnGuildGrew);
        EventSys.Instance.AddHandler(Event.Guild_CanGainExpMemberChanged, OnGuildGrew);
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "btn")
        {
            CloseSelf();
        }
        else if (obj.Name == "donateBtn")
        {
            OnDonateBtnClick(obj);
        }
    }

    private static void SetUILabelEffectColor(Node? label, bool isGray) => SetLabelOutLine(label, isGray ? GetColor(24, 24, 24) : GetColor(105, 27, 7));

    private void OnGuildGrew()
    {
        if (m_open && m_state == 1)
        {
            RefreshWindow();
            RefreshDonateBtnState();
        }
    }

    private void SetTransActive()
    {
        SetLabel(GetTrans("title_label"), TextData.GetText(EnumText.ET_GuildDonte));
        SetActive("guildgongxun", true);
        SetActive("progress", true);
        SetActive("today_label", true);
    }

    private void InitWindowDetial()
    {
        SetGuildDonateItem();
        RefreshDonateBtnState();
        RefreshWindow();
    }

    private void SetGuildDonateItem()
    {
        const int LeftText = 1100065;
        Write(GetTrans("donate_time"), "label", TextData.GetText(LeftText));
        foreach (var gift in Guilds.GetGuildDonateTable().Values)
        {
            SetDonateItemText(gift);
        }
    }

    private void SetDonateItemText(GuildDonateData gift)
    {
        const int ExperienceText = 400151;
        var (card, thanks) = (GetTrans("donateNode", Option + gift.m_id), gift.m_getItemList.FirstOrDefault() ?? new());
        Write(card, "addfeat", TextData.GetText(ExperienceText));
        Write(card, "addtresury", $"{GetResItem(thanks.id)?.name}:");
        Write(GetTrans(card, "addfeat"), "num", $"+{gift.m_guildExp}");
        Write(GetTrans(card, "addtresury"), "num", $"+{thanks.num}");
        // The treasury row may change the sum; without a row the gift's plain figure is shown.
        Write(GetTrans(card, "addmoney"), "num", $"+{TreasuryRow?.FundsOf(gift.m_guildMoney) ?? gift.m_guildMoney}");
        Write(GetTrans(card, "donateBtn"), "num", gift.m_costItem.num);
        SetSprite(GetTrans(card, "coin"), GetResItem(gift.m_costItem.id)?.icon);
    }

    private void RefreshDonateBtnState()
    {
        vipAddDonateDiamond();
        // With the guild's quota full, only who is among those that have given may go on.
        IsHintDonateInfo = Given >= Limit || (Earners < 1 && Given < 1);
        // With a limit of 3: 3 gifts given greys the cards; no earner places and 0 given greys
        // them too; no places but 1 given leaves them open.
        foreach (var id in Guilds.GetGuildDonateTable().Keys)
        {
            RefreshBtnState(id, IsHintDonateInfo);
            SetVipDonateShow(id, IsHintDonateInfo);
        }
        // Must follow the loop, as it overrides the grey that the loop gave to the greatest gift.
        AddThreeTimes200DiamondDonate(IsHintDonateInfo);
    }

    private void RefreshBtnState(int donateId, bool isGray)
    {
        var button = GetTrans(Option + donateId, "donateBtn");
        SetGray(button, isGray);
        SetUILabelEffectColor(GetTrans(button, "label"), isGray);
        SetUILabelEffectColor(GetTrans(button, "num"), isGray);
    }

    private void SetVipDonateShow(int donateId, bool IsGray)
    {
        Show(GetTrans(Option + donateId), "addfeat", !IsGray);
        Show(GetTrans(Option + donateId), "addmoney", !IsGray);
    }

    private void vipAddDonateDiamond()
    {
        const int MoreText = 8558;
        // Picks the lowest VIP level that grants more than the player has. With 1 extra now, and
        // level 5 granting 2 and level 8 granting 3, the text names level 5 and 1 more. At the
        // highest grant there is none, and the text is emptied.
        var better = Tables.All<tarvo_resource.VIP>().Where(level => level.gonghuiAddTimes > m_VipExtraTimes).MinBy(level => level.ID);
        Write(GetTrans(Option + Greatest), "vip",
            better == null ? "" : TextData.GetText(MoreText, $"{better.ID}", $"{better.gonghuiAddTimes - m_VipExtraTimes}"));
    }

    private void AddThreeTimes200DiamondDonate(bool isGray)
    {
        if (isGray && VipSys.Instance.GetVipLv() > 0)
        {
            // Extra gifts used are Given - Limit. With limit 3 and extra 2, the fourth gift leaves
            // 1 used and the button open; the fifth makes 2 and greys it. When a full quota caused
            // the grey, the difference is negative and the button opens.
            RefreshBtnState(Greatest, Given - Limit >= m_VipExtraTimes);
            SetUILabelEffectColor(GetTrans("vip_label"), Given - Limit >= m_VipExtraTimes);
        }
    }

    private void RefreshWindow()
    {
        const int LevelText = 400148;
        if (Guilds.getGuildInfo() is not { } guild)
        {
            return;
        }
        // Ordinary gifts are used up before the extras: with limit 3, extra 2 and 4 given, left is
        // 0 and extra is 2 - 1 = 1.
        var (left, extra, isArabic) = (Math.Max(Limit - Given, 0), Math.Max(m_VipExtraTimes + Math.Min(0, Limit - Given), 0), Version.Instance.CheckIsArabic());
        Write(GetTrans("donate_time"), "num", isArabic ? $"{left}/{Limit}{Colour(left)}" : $"{Colour(left)}{left}/{Limit}");
        SetLabel(GetTrans("vip_label1"), isArabic ? $"{extra}/{Colour(extra)}{m_VipExtraTimes}{Green}" : $"{Colour(extra)}{extra}/{Green}{m_VipExtraTimes}");
        Write(GetTrans("guildgongxun"), "num", TaskSys.Instance.GetItemNumInPack(GuildMedals));
        Write(GetTrans("progress"), "label", TextData.GetText(LevelText) + guild.level);
        Write(GetTrans("today_label"), "num", $"{(Earners < 1 ? Red : "[0eef48]")}{Earners}/{GetGuildMemMaxCount()}");
        SetGuildInfo(guild);

        static string Colour(int count) => count < 1 ? Red : Green;
    }

    private static int GetGuildMemMaxCount() => Guilds.GetMaxGuildMemberNum();

    private void SetGuildInfo(SCGuildInfoRsp guild)
    {
        if (Guilds.GetGuildInfoTable() is { } level)
        {
            var isTop = IsTopLevel(guild.level);
            Write(GetTrans("progress"), "num",
                isTop ? TextData.GetText(TopLevelText) : $"{GetShowNumber(guild.exp, ShortFrom)}/{GetShowNumber(level.exp, ShortFrom)}");
            // At the top level the bar is simply full; below it, the cast keeps the fraction from
            // being cut to 0.
            SetSlider(GetTrans("progress"), isTop ? 1 : guild.exp / (float)level.exp);
        }
    }

    private void OnDonateBtnClick(Node button)
    {
        // The id comes from the card's name, so donate_2 gives 2; an id without data ends the
        // click.
        if (Guilds.GetDonateDataById(NumberAfter(Option, button.Parent)) is not { } donate)
        {
            return;
        }
        if (donate.m_costItem.id == ConstantsData.GetIntValue(EnumConstants.EC_DiamondID))
        {
            // Diamonds go through this call first, and the gift is made only in its callback.
            TarvoTools.DiamondIsNeedBuqi(donate.m_costItem.num, (_, _) => GuildDonate(donate), 2);
        }
        else
        {
            GuildDonate(donate);
        }
    }

    private void GuildDonate(GuildDonateData donate)
    {
        // The reward is fixed before sending, since IsHintDonateInfo may change before the reply
        // arrives.
        var (cost, earns) = (donate.m_costItem, !IsHintDonateInfo);
        Count(1205080 + donate.m_id);
        if (Limit + m_VipExtraTimes - Given <= 0 && IsTopLevel(Guilds.GetMyGuildLevel()))
        {
            ShowTips((int)CS_ERRNO.ERROR_GUILD_DONATE_TIMES);
        }
        else if (TaskSys.Instance.GetItemNumInPack(cost.id) >= cost.num)
        {
            CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_GUILD_DONATE, new() { guildDonate = new() { id = donate.m_id } }, _ => OnDonated(donate, earns));
        }
        else if (cost.id == ConstantsData.GetIntValue(EnumConstants.EC_CoinID))
        {
            // After the exchange the gift starts over, so limits and price are checked again. A
            // shortage of an item that is neither coins nor diamonds ends here without a message.
            CoinNeedExchange(cost.num, () => GuildDonate(donate));
        }
        else if (cost.id == ConstantsData.GetIntValue(EnumConstants.EC_DiamondID))
        {
            HandleDiamondNotEngough();
        }
    }

    private void OnDonated(GuildDonateData donate, bool hasEarned)
    {
        TaskSys.Instance.ShowGettedRewardItems(hasEarned ? [new RewardItem(GuildExperience, donate.m_guildExp)] : new List<RewardItem>(), true);
        // Raised by hand before the refreshes below, because Given reads it from there.
        Guilds.getGuildInfo()?.donate_times += 1;
        // The window may have been closed while the reply was on its way; the count and the red
        // point are updated all the same.
        if (m_open)
        {
            RefreshDonateBtnState();
            RefreshWindow();
        }
        Guilds.CheckTreasureRedPoint();
        // Ids count from 1: id 1 takes the first name, and an id outside 1 to 3 is not reported.
        if (s_reported.ElementAtOrDefault(donate.m_id - 1) is { } size)
        {
            GuildSys.Report("帮派捐赠" + size, "帮派捐赠", size);
        }
    }
}
