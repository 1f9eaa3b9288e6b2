namespace Client;

/// <summary>Levels, advances and the skills of patrons: what is checked before asking, and shown after the answer.</summary>
public sealed partial class NewSkillDetailWindow
{
    private const int AdvanceFirstText = 4020029, AdvanceSoonText = 4020024;

    /// <summary>A request for all levels is under way.</summary>
    private bool m_isAllLevelUp;

    private static void CheckRedPoints() => EventSys.Instance.AddEvent(Event.RedPoint_CheckEvent, RedPointEventType.skill);

    private static bool Lacks(int item, int count)
    {
        if (Owned(item) >= count)
        {
            return false;
        }
        ShowTips(EnumText.ET_LacksItem);
        ShowItemTips(item, count);
        return true;
    }

    private void onClickLevUpSkill(bool all)
    {
        if (m_SkillItemData is not { m_SkillInfo: { } record } item)
        {
            return;
        }
        List<SkillInfo> skills = [];
        if (all)
        {
            m_CostGoldCoins = Book.GetUpgrateSameLevelCostMoney(m_ListSkillItemData, skills);
            if (m_CostGoldCoins == 0)
            {
                (skills, m_CostGoldCoins) = ([.. m_ListSkillItemData.Where(one => !one.m_bIsLock).Select(one => one.m_SkillInfo!)], PriceOfAllLevels());
            }
        }
        else if (PSkillSys.LevelEntry(record.lev + 1, item.m_Index) is not { } next)
        {
            ShowTips(3224);
        }
        else if (HeroLevel < next.level)
        {
            ShowTips(3252, $"{next.level}");
        }
        else if (!item.m_bIsLock)
        {
            (skills, m_CostGoldCoins) = ([record], PSkillSys.LevelEntry(record.lev, item.m_Index)?.costMoney ?? m_CostGoldCoins);
        }
        if (skills.Count == 0)
        {
            return;
        }
        var (before, price, gold) = (skills.Sum(skill => skill.lev), m_CostGoldCoins, PackSys.Instance.GetMoney());
        if (!all || price > gold)
        {
            Raise(skills, all);
            return;
        }
        // The price of all levels stands there in red when the gold is short, yet it is spent as far as it goes.
        var (spent, raised) = PlanTo(int.MaxValue);
        if (StageAhead(raised) is { } stage)
        {
            // So far and no further for now: who wants to spend the rest presses again.
            var (less, reached) = PlanTo(stage);
            List<SkillInfo> steps = [.. skills.Zip(reached).SelectMany(pair => Enumerable.Repeat(pair.First, pair.Second.lev - pair.First.lev))];
            SpendGold(spent, () => Raise(skills, true), TextData.GetText(AdvanceSoonText, $"{less}", $"{gold}", $"{stage}"), () => Raise(steps, false));
        }
        else
        {
            SpendGold(spent, () => Raise(skills, true),
                m_ListSkillItemData.Exists(Book.CheckIfQuaUpLevelReach) ? TextData.GetText(AdvanceFirstText, $"{spent}", $"{gold}") : null);
        }

        (long Price, List<SkillInfo> Raised) PlanTo(int top)
        {
            var copies = skills.ConvertAll(skill => new SkillInfo { id = skill.id, lev = skill.lev });
            return (PlayerSkillLevelUp.RaiseAll(TableLoader.Instance, copies, HeroLevel, gold, top), copies);
        }

        // Who is named more than once rises so many levels.
        void Raise(List<SkillInfo> steps, bool toTheEnd) => CoinNeedExchange(price, () =>
        {
            m_isAllLevelUp = all;
            Book.ReqSkillLevUp(steps, toTheEnd, m_WeaponSkillType, answer => OnLevelUp(answer, all, skills.Sum(skill => skill.lev) - before),
                () => m_isAllLevelUp = false);
        });
    }

    /// <summary>The first level ahead at which one of these could advance, its price apart; null when one can now, or none would get so far.</summary>
    private int? StageAhead(List<SkillInfo> raised) => m_ListSkillItemData.Exists(Book.CheckIfQuaUpLevelReach) ? null
        : m_ListSkillItemData.Min(item => Book.NextAdvance(item)?.Levellocked is { } stage && item.m_SkillInfo!.lev < stage
            && raised.Find(skill => skill.id == item.m_SkillInfo.id)?.lev >= stage ? stage : (int?)null);

    private void OnLevelUp(SCPackage answer, bool all, int gained)
    {
        m_isAllLevelUp = false;
        if (m_open && !IsDestroyed && m_SkillWindowStateType == DetailPage)
        {
            SetSkillDetailInfo();
            (all ? m_SkillItemList : [m_SkillItemList[m_ChooseSkillDataIndex]]).ForEach(Sparkle);
            AudioSys.Instance?.PlayEffect("UI/UI_effect_1");
            TarvoTools.AddFx("EffectSkillLevUp", 1, GetTrans("animation_ui_root"), default);
        }
        if (SeriesName is { } weapon)
        {
            DataEyeSys.Instance.SendCustomEvent(weapon + "技能升级", gained);
            DataEyeSys.Instance.SendTarvoEventData("技能升级", weapon + "技能升级", gained);
        }
        if (NewPlayerGuideSys.Instance.IsNeedTrigger(NewPlayerGuideConditionType.SkillLevelUp) && answer.body?.SkillLevUpRsp?.info is [var first, ..])
        {
            NewPlayerGuideSys.Instance.Trigger(NewPlayerGuideConditionType.SkillLevelUp, [$"{first.id}", $"{first.lev}"]);
        }
        CheckRedPoints();
    }

    private void onClickQuaUpSkill()
    {
        if (m_SkillItemData is not { m_SkillDetail: { } row, m_SkillInfo: { } record } item)
        {
            return;
        }
        if (row.Money_id == ItemIds.Gold && Owned(ItemIds.Gold) < m_CostGoldCoins)
        {
            CoinNeedExchange(m_CostGoldCoins, () =>
            {
                UpdateSkillUpState(m_bQuaUpRoot);
                onClickQuaUpSkill();
            });
        }
        else if (!Lacks(row.Money_id, m_CostGoldCoins) && row.Item is [var material, ..] && !Lacks(material.id, material.num))
        {
            Book.ReqSkillQuaUp(record, false, m_WeaponSkillType, answer => OnQuaUp(answer, item));
        }
    }

    private void OnQuaUp(SCPackage answer, SkillItem item)
    {
        if (answer.body?.SkillAdvRsp == null)
        {
            Log.Error("The answer to an advance is empty.");
        }
        item.m_SkillDetail = PSkillSys.GetSkillDetailTableData(item.m_SkillInfo!.id + item.m_SkillInfo.adv) ?? item.m_SkillDetail;
        RebuildIfShown();
        AudioSys.Instance?.PlayEffect("UI/UI_effect_2");
        if (SeriesName is { } weapon)
        {
            DataEyeSys.Instance.SendCustomEvent(weapon + "技能升阶");
            DataEyeSys.Instance.SendTarvoEventData("技能", weapon + "技能升阶");
        }
        OpenWindow(TarvoWindowEnum.skill_jinjie_ui_window, 0, item);
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshNewCombatValueWindow);
        CheckRedPoints();
    }

    private void UnlockVIPSkill(bool pay)
    {
        if (m_SkillItemData?.m_SkillDetail is not { } row || HeroLevel < row.Levellocked)
        {
            return;
        }
        var (patrons, owned) = (VipSys.Instance, Book.GetCurVIPSkillNum());
        if (pay && owned < SkillsByRank)
        {
            ShowTips(EnumText.ET_FromPatronRank, $"{patrons.GetVIPSkilllv(owned == 1)}");
            OpenWindow(TarvoWindowEnum.charge_ui_window);
        }
        else if (pay && Book.PatronPrice is { } price)
        {
            PSkillSys.PayForPatronSkill(price, Send);
        }
        else if (patrons.GetVipLv() < patrons.GetVIPSkilllv(owned == 1))
        {
            HandleErrorWindow.Ask(TextData.GetText(3300000), () => OpenWindow(TarvoWindowEnum.charge_ui_window));
        }
        else
        {
            Send();
        }

        void Send() => Book.UnlockVIPSkillReq(row.NeedWeapon, row.ID, RebuildIfShown);
    }

    private void RebuildIfShown()
    {
        if (m_open && !IsDestroyed && m_SkillWindowStateType == DetailPage)
        {
            SetSkillDetailInfo();
        }
    }
}
