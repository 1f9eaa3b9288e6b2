namespace Client;

/// <summary>What the book asks of the server. Whoever calls has looked at the costs.</summary>
public partial class PSkillSys
{
    /// <summary>The keys that the player lays out: the slots 1 to 4.</summary>
    public const int SkillKeys = 4;

    private const int PointSeconds = 180;

    /// <summary>Counts the server's figures of the points: timers of earlier ones do nothing.</summary>
    private int m_SPReq;

    private static int MostPoints => VipSys.Instance.GetCurrentVip()?.skillpoints ?? 0;

    public static void OnReqSkillLevUp(List<SkillInfo> records, int series, SCPackage package)
    {
        if (package.body?.SkillLevUpRsp is not { } answer)
        {
            return;
        }
        foreach (var record in records)
        {
            record.lev = answer.info.Find(raised => raised.id == record.id)?.lev ?? record.lev;
        }
        Instance.TakeChanged(records, series);
    }

    public static bool IsWeaponMatchSkills(int series, List<int> ids) =>
        ids.TrueForAll(id => id == 0 || TableLoader.Instance.All<ResCombo>().Any(row => row.NeedWeapon == series && row.SkillID == id));

    public void SendGetSkillpointMsg() => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_SKILL_UPDATAUI, new(), InitSkillPoint);

    public void InitSkillPoint(SCPackage package)
    {
        if (package.body?.SkillUpdataUIRsp is { } answer)
        {
            SetPoint(answer);
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshSecondSkillWindow);
        }
    }

    public void SetPoint(SCSkillUpdataUIRsp answer)
    {
        (m_remainSkillPoint, m_addPointTime) = (answer.skillpoint, answer.nextaddsecs + (long)TimerSys.Instance.GetCurrentDateTime());
        EventSys.Instance.AddEventNow(Event.UI_Msg_OnSkillPointChange, m_remainSkillPoint);
        m_SPReq++;
        UpdateSkillPointsBg();
    }

    /// <summary>Counts the points up between two figures of the server.</summary>
    public void UpdateSkillPointsBg()
    {
        if (m_remainSkillPoint >= MostPoints)
        {
            return;
        }
        var seq = m_SPReq;
        TimerSys.Instance.AddTimerEventByLeftTime(
            () =>
            {
                Log.Info($" seq == {seq}  m_seq == {m_SPReq}");
                if (seq == m_SPReq && m_remainSkillPoint < MostPoints)
                {
                    m_addPointTime += PointSeconds;
                    EventSys.Instance.AddEventNow(Event.UI_Msg_OnSkillPointChange, ++m_remainSkillPoint);
                    UpdateSkillPointsBg();
                }
            },
            PointSeconds);
    }

    /// <summary>Raises the book's own records by one level, or with <paramref name="all"/> as far as level and gold go.</summary>
    public void ReqSkillLevUp(List<SkillInfo> records, bool all, int series, NetMsgCallBack? onAnswer, Action? onFailure)
    {
        CSLevupSkillReq request = new() { lev = all ? 0 : 1 };
        request.ids.AddRange(records.Select(record => record.id));
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_SKILL_LEVUP,
            new() { LevUpSkillRep = request },
            package =>
            {
                OnReqSkillLevUp(records, series, package);
                onAnswer?.Invoke(package);
            },
            () => onFailure?.Invoke());
    }

    public void ReqSkillQuaUp(SkillInfo record, bool useDiamond, int series, NetMsgCallBack? onAnswer) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_SKILL_ADV,
        new() { AdvSkillRep = new() { id = record.id, use_diamond = useDiamond } },
        package =>
        {
            OnReqSkillQuaUp(record, series, package);
            onAnswer?.Invoke(package);
        });

    public void OnReqSkillQuaUp(SkillInfo record, int series, SCPackage package)
    {
        record.adv = package.body?.SkillAdvRsp?.lev ?? record.adv;
        TakeChanged([record], series);
    }

    public void UnlockVIPSkillReq(int series, int skillId, Action? callback) => WindowRoot.SendNetRequest(
        CS_CMD.CS_LOGIC_CMD_SKILL_ACTIVE_VIP,
        new() { skillActiveVip = new() { type = series, skill_id = skillId } },
        _ =>
        {
            NewSkillDetailWindow.SetWeaponSkillType(series);
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.skill_interior_ui_window, true);
            HandleUnlockTipWindow.Queue(HandleUnlockTipWindow.Skill, -skillId);
            callback?.Invoke();
        });

    /// <summary>Makes the working copy of a plan; 0 for the one last saved.</summary>
    public void CopyEquipedSkill(List<PSkillTree> trees, int series, int plan)
    {
        m_tempEquipedSkill.Clear();
        foreach (var slot in GetSettingSkillList(trees, series, plan) ?? [])
        {
            if (slot.data is { } skill)
            {
                m_tempEquipedSkill.Add(new(skill.m_id, skill.m_level, skill.m_index, skill.m_adv));
            }
            else
            {
                Log.Info("SkillListData is null");
            }
        }
    }

    public PSkill? GetTempEquipedSkill(string key) => m_tempEquipedSkill.Find(skill => skill.m_key == key);

    public void UpdateSkillByWeaponAndKey(SkillItem? item, string key)
    {
        var slot = KeyToIndex(key);
        if (item?.m_SkillInfo is { } record && m_tempEquipedSkill.FindIndex(skill => skill.m_index == slot) is >= 0 and var place)
        {
            m_tempEquipedSkill[place] = new(record.id, record.lev, slot, record.adv);
        }
    }

    public bool CheckIfEquipedSkillChange(List<PSkillTree> trees, int series) => GetSettingSkillList(trees, series) is { } saved
        && Enumerable.Range(1, SkillKeys).Any(slot => saved[slot].data?.m_id != GetTempEquipedSkill(index_to_key[slot])?.m_id);

    public void SaveEquipedSkill(List<PSkillTree> trees, int series, int plan)
    {
        if (trees.Find(tree => tree.m_id == series) is { } found)
        {
            m_tempEquipedSkill.ForEach(skill => (found.PlanOf(plan) ?? found.m_skillList3)[skill.m_index].data = skill);
            found.m_way = plan;
        }
    }

    public void RefreshSkillChangeInfo(List<int> ids, int series, int plan)
    {
        if (m_skillChangeInfo.ElementAtOrDefault(series - 1) is { } keys)
        {
            var kept = plan switch { 1 => keys.skillId, 2 => keys.skillId2, _ => keys.skillId3 };
            kept.Clear();
            kept.AddRange(ids);
        }
    }

    /// <summary>Saves the working copy as a plan, and tells which plan is in use.</summary>
    /// <param name="series">Whose keys they are.</param>
    /// <param name="plan">0 saves none.</param>
    /// <param name="callback">It was taken.</param>
    /// <param name="onRefusal">It was not, by the book itself or by the server.</param>
    public void ReqUpdateEquipedSkill(int series, int plan, Action? callback, Action? onRefusal = null)
    {
        CSSkillKeyChange request = new() { type = series, way = GetCurUsingWay(m_weaponList, series), change_way = plan };
        request.skillId.AddRange(
            from slot in Enumerable.Range(1, SkillKeys)
            let skill = GetTempEquipedSkill(index_to_key[slot])
            select skill != null && CAccMgr.Instance.Level >= GetSkillDetailTableData(skill.m_id)?.Levellocked ? skill.m_id : 0);
        if (!IsWeaponMatchSkills(series, request.skillId))
        {
            onRefusal?.Invoke();
            return;
        }
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_SKILL_KEY_CHANGE,
            new() { SkillKeyChange = request },
            _ =>
            {
                if (plan != 0)
                {
                    SaveEquipedSkill(m_weaponList, series, plan);
                    RefreshSkillChangeInfo(request.skillId, series, plan);
                }
                m_skillChangeInfo.ElementAtOrDefault(series - 1)?.skill_way = request.way;
                RefreshData(m_weaponList, null, -1);
                // The main screen may have opened before this answer.
                EventSys.Instance.AddEvent(Event.UI_MSG_RefreshSkillModule);
                callback?.Invoke();
            },
            () => onRefusal?.Invoke());
    }

    public void SkillLevelUp(SCLevupSkillRsp answer)
    {
        if (answer.info is [var raised, ..])
        {
            ChangeInCurrentTree(raised.id, skill => new(raised.id, raised.lev, skill.m_index, skill.m_adv));
        }
    }

    public void SkillAdvUp(int skillId, SCAdvSkillRsp answer) => ChangeInCurrentTree(skillId, skill => new(skillId, skill.m_level, skill.m_index, answer.lev));

    private void ChangeInCurrentTree(int skillId, Func<PSkill, PSkill> changed)
    {
        if (m_currentTree == null)
        {
            return;
        }
        foreach (var slot in m_currentTree.m_skillList.Where(slot => slot.data?.m_id == skillId))
        {
            slot.data = changed(slot.data!);
            SendGetSkillpointMsg();
            m_currentTree.UpdateData();
        }
        EventSys.Instance.AddEvent(Event.RedPoint_CheckEvent, RedPointEventType.touxian);
    }

    private void TakeChanged(List<SkillInfo> records, int series)
    {
        RefreshData(m_weaponList, records, series);
        CComboMgr.RefreshData(m_weaponList);
    }
}
