using System.Globalization;

namespace Client;

/// <summary>A card on another player: who he is, and what can be done together. Whoever opens it leaves a <see cref="CWatchPeopleData"/> for it.</summary>
public sealed class HandleWatchPeopleWindow : WindowRoot
{
    public static void Open(CWatchPeopleData data)
    {
        UITempDataPool.InsetData(EnumUITempData.ETD_WatchPeople, data);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.watch_people_ui_window, true);
    }

    public override void InitWindow(bool open, int state)
    {
        const int Depth = 199;
        InitCamera(open, hasScrollView: true, Depth);
        base.InitWindow(open, state);
        if (open && UITempDataPool.GetData(EnumUITempData.ETD_WatchPeople) is CWatchPeopleData data)
        {
            SetPlayerInfo(data.m_selectRoleInfo);
        }
    }

    public override void HandleWidgetClick(Node obj)
    {
        base.HandleWidgetClick(obj);
        if (obj.Name == "windowBG")
        {
            CloseSelf();
        }
        else if (obj.Name.StartsWith("btn_", StringComparison.Ordinal))
        {
            Act();
            CloseSelf();
        }
    }

    /// <summary>Friends, letters, flowers, teams, guilds and duels: each button belongs to a system of its own.</summary>
    [Pending]
    private static void Act()
    {
        const int NotOpenYet = 1130003;
        ShowTips(NotOpenYet);
    }

    private void SetPlayerInfo(CRoleInfo role)
    {
        const int NoGuildText = 2118;
        SetLabel(GetTrans("txt_name"), role.m_roleName);
        SetLabel(GetTrans("level_num"), role.m_roleLevel.ToString(CultureInfo.InvariantCulture));
        SetLabel(GetTrans("txt_idnum"), role.m_roleId.ToString(CultureInfo.InvariantCulture));
        SetLabel(GetTrans("txt_guildname"), role.m_guildName.Length > 0 ? role.m_guildName : TextData.GetText(NoGuildText));
        SetSprite(GetTrans("ico_person2"), GetHeadByAvatar(role.m_roleIco, false));
    }
}
