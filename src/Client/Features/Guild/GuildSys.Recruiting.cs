namespace Client;

/// <summary>The terms for newcomers, and the call to the whole world.</summary>
public sealed partial class GuildSys
{
    public const int NoNoticeText = 100363, NotOpenText = 100452;

    private int m_recruitInterval;

    public void SetRecruit() => ShowRecruitGuildWindow(true);

    public void ShowRecruitGuildWindow(bool show)
    {
        var window = SetWindow<HandleGuildRecruitWindow>(TarvoWindowEnum.guild_recruit_ui_window, show, missing: "get guild recruit window error");
        if (!show)
        {
            window?.ClearDelegate();
        }
        else if (window != null && m_data.m_guildInfo is { } guild)
        {
            window.m_onSaveClicked = SaveRecruit;
            window.RefreshWindow(guild.newer_fight, guild.audit == 0);
        }
    }

    public HandleGuildRecruitWindow? GetGuildRecruitWindow() => WindowOf<HandleGuildRecruitWindow>(TarvoWindowEnum.guild_recruit_ui_window, NoWindow);

    public void SaveRecruit(int combatValue, bool autoJoin) => SendSetRecruitCondition(combatValue, autoJoin, _ =>
    {
        SetGuildRecruitCondition(combatValue, autoJoin);
        ShowRecruitGuildWindow(false);
    });

    public void SendSetRecruitCondition(int combatValue, bool autoJoin, NetMsgCallBack onSend) => Send(
        CS_CMD.CS_LOGIC_CMD_GUILD_SET_ADD_CONDITION, new() { guildSetAddConditionReq = new() { audit = autoJoin ? 0 : 1, fight = combatValue } }, onSend,
        "send set recruit condition failed");

    public void SetGuildRecruitCondition(int combatValue, bool autoJoin)
    {
        if (m_data.m_guildInfo is { } guild)
        {
            (guild.newer_fight, guild.audit) = (combatValue, autoJoin ? 0 : 1);
        }
    }

    public void PublishRecruit() => ShowJoinGuildWindow(true);

    public void ShowJoinGuildWindow(bool show)
    {
        const int CallText = 100350;
        var window = SetWindow<HandleGuildJoinWindow>(TarvoWindowEnum.guild_join_ui_window, show, missing: NoJoinWindow);
        if (!show)
        {
            window?.ClearDelegate();
        }
        else if (window != null && m_data.m_guildInfo is { } guild)
        {
            window.m_onApplyClicked = OnJoinWindowApply;
            window.RefreshRecruit(guild.name, CallText, guild.newer_fight, CheckCanRecruit());
            UpdatePerSecond();
        }
    }

    public HandleGuildJoinWindow? GetGuildJoinWindow() => WindowOf<HandleGuildJoinWindow>(TarvoWindowEnum.guild_join_ui_window, NoWindow);

    public void OnJoinWindowApply()
    {
        const int CalledText = 100359;
        if (CheckCanRecruit())
        {
            SendRecruit(_ =>
            {
                ShowJoinGuildWindow(false);
                m_data.m_guildInfo?.recruit_time = (int)TarvoTools.GetNowUnixTime();
                BaseUI.ShowTips(CalledText);
            });
        }
    }

    public bool CheckCanRecruit() => CheckCanRecruit(out _);

    /// <param name="timeInterval">The seconds to wait; -1 when that is not the question.</param>
    public bool CheckCanRecruit(out long timeInterval)
    {
        timeInterval = m_data.m_guildInfo is { recruit_time: > 0 and var last } ? m_recruitInterval - (TarvoTools.GetNowUnixTime() - last) : -1;
        return m_data.m_guildInfo != null && timeInterval < 1;
    }

    public void SendRecruit(NetMsgCallBack onSend) => Send(CS_CMD.CS_LOGIC_CMD_GUILD_RECRUIT, new(), onSend, "send guild recruit failed");

    public void UpdateRecruit()
    {
        if (m_data.m_guildInfo == null || !IsOpen(TarvoWindowEnum.guild_join_ui_window) || GetGuildJoinWindow() is not { } window)
        {
            return;
        }
        if (CheckCanRecruit(out var left))
        {
            window.SetCountDownUIAndBtn(true);
        }
        else
        {
            window.RefreshRecruitTime(left);
        }
    }

    private void OnRecruit(SCPackage msg)
    {
        const int TooWeakText = 100337;
        if (msg.body?.guildRecuritPush is { } call)
        {
            CChatSys.Instance.AddWorldOtherSysMsgItem(SystemMsgType.SystemMsg_Guild, Look, [call.name, $"{call.fight}", call.leader_name, $"{call.touxian}"]);
        }

        void Look()
        {
            if (IsEligible())
            {
                ShowGuildTips2Window(call.name, string.IsNullOrEmpty(call.notice) ? TextData.GetText(NoNoticeText) : TextMarkup.Defuse(call.notice), call.fight,
                    Apply, true);
            }
            else
            {
                BaseUI.ShowTips(NotOpenText, $"{OpeningLevel}");
            }
        }

        void Apply()
        {
            if (CheckCombatValue(call.fight))
            {
                ApplyJoinGuild(call.id, call.name);
            }
            else
            {
                BaseUI.ShowTips(TooWeakText);
            }
        }
    }
}
