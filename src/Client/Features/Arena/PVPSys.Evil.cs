namespace Client;

/// <summary>The bad name of those who fell other players, and its grades.</summary>
public sealed partial class PVPSys
{
    /// <summary>From this colour of his name on, a player is the enemy of every stranger.</summary>
    private const int OutlawColor = 2;

    public int m_HeroEvilValue;

    private List<ResWildPvpEvil> m_EvilList = [];
    private bool m_needShowTips_login, m_needShowTips_switchMap;

    public enum ShowEvilTipsSource
    {
        none = 0,
        switchMap = 1,
        clickBtn = 2,
    }

    public int GetHeroEvilID() => GradeOf(m_HeroEvilValue)?.ID ?? -1;

    public int GetHeroEvilColor() => GradeOf(m_HeroEvilValue)?.nameColor ?? 0;

    /// <summary>0 for no mark, 1 and 2 for the two marks; -1 for a grade that does not exist.</summary>
    public int GetEvilNameColor(int evilID) => Grade(evilID)?.nameColor ?? -1;

    public int GetMinEvilValueByID(int evilID) => Grade(evilID)?.evil ?? 0;

    public bool IsNextLevelEvil(int lastEvil, int curEvil) =>
        (lastEvil == 0 && curEvil > 0) || (lastEvil < curEvil && (GradeOf(curEvil)?.ID ?? -1) > (GradeOf(lastEvil)?.ID ?? -1));

    /// <summary>The penalty of an evil value, in percent; null when it has none.</summary>
    public string? GetDebuffStrByEvil(int evil, bool needAbs) =>
        TableLoader.Instance.Find<ResBuff>(GradeOf(evil)?.bufferID ?? -1)?.effectmiscValue.ElementAtOrDefault(1) is { } value
            ? $"{(needAbs ? Math.Abs(value) : value) / 10}%" : null;

    /// <summary>Offers to atone: when asked, and once on arriving after a sign-in or a rise in grade.</summary>
    public void ShowEvilTips(ShowEvilTipsSource src)
    {
        if (m_HeroEvilValue > 0 && src == ShowEvilTipsSource.clickBtn)
        {
            Show();
        }
        else if (m_HeroEvilValue > 0 && src == ShowEvilTipsSource.switchMap && (Consume(ref m_needShowTips_login) || Consume(ref m_needShowTips_switchMap)))
        {
            PopupWindowManager.AfterJourney(Show);
        }

        static void Show() => TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.atone_ui_window, true);

        static bool Consume(ref bool flag) => flag && !(flag = false);
    }

    public void HandleOtherPlayerEvilChange(SceneActor? actor, SCAreaUpdateModelInfo? msg)
    {
        if (msg?.model is not { } model)
        {
            return;
        }
        if (actor?.attributeComponent.creatureData is PlayerData data)
        {
            (data.m_PvpEvilID, data.m_PVPState) = (model.wild_pvp_evil_id, (PvpModel)model.wild_pvp_mode);
            (data.m_PvpEvilValue, data.m_level) = (GetMinEvilValueByID(data.m_PvpEvilID), model.level);
            EventSys.Instance.AddEvent(Event.RefreshActorName, actor, null);
            if (actor.m_IsHero && HeroPVPState != data.m_PVPState && !RideMatchSys.Instance.HoldsPeace)
            {
                HeroPVPState = data.m_PVPState;
                EventSys.Instance.AddEventNow(Event.PVP_HeroPVPModelChange);
                RefreshPVPCamp();
                GameActorManager.ThisInstance.RefreshAllPlayerShieldStatus();
            }
        }
        SetActorCamp(actor);
    }

    private ResWildPvpEvil? GradeOf(int evil) => m_EvilList.FindLast(row => row.evil <= evil);

    private ResWildPvpEvil? Grade(int id) => m_EvilList.Find(row => row.ID == id);

    private void OnHeroEvilValueChange(SCPackage package)
    {
        const int RiseText = 2600009, CleanText = 2600023, RiseLine = 334;
        if (package.body?.wildPvpChangeEvil is not { evil: var evil })
        {
            return;
        }
        m_needShowTips_switchMap = evil > 0 && (m_needShowTips_switchMap || IsNextLevelEvil(m_HeroEvilValue, evil));
        if (evil > m_HeroEvilValue)
        {
            BaseUI.ShowTips(RiseText, $"{evil - m_HeroEvilValue}", $"{evil}", GetDebuffStrByEvil(evil, false) ?? "");
            CChatSys.Instance.AddChatSysMsgItem(
                TextData.GetText(TableLoader.Instance.Find<SystemInformation>(RiseLine)?.information ?? "", $"{evil}", GetDebuffStrByEvil(evil, true) ?? ""),
                ChatMessageType.ChatSystem, Atone);
        }
        m_HeroEvilValue = evil;
        if (HeroData is { } data)
        {
            (data.m_PvpEvilValue, data.m_PvpEvilID) = (evil, GetHeroEvilID());
        }
        if (Hero is { } hero)
        {
            EventSys.Instance.AddEvent(Event.RefreshActorName, hero, null);
        }
        EventSys.Instance.AddEventNow(Event.PVP_HeroEvilValueChange);

        void Atone()
        {
            if (m_HeroEvilValue < 1)
            {
                BaseUI.ShowTips(CleanText);
            }
            else
            {
                ShowEvilTips(ShowEvilTipsSource.clickBtn);
            }
        }
    }
}
