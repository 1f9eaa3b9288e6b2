namespace Client;

/// <summary>The player's record, and his hero in the scene.</summary>
public static partial class WrapSys
{
    public static bool CSvrConfig_CanPay => CSvrConfigSys.Instance.m_canPay;

    public static int CAccMgr_Level => CAccMgr.Instance.Level;

    public static Sex CAccMgr_Sex => CAccMgr.Instance.Sex;

    public static string CAccMgr_Name => CAccMgr.Instance.Name;

    public static long CAccMgr_RID => CAccMgr.Instance.RID;

    public static bool CAccMgr_ISSVIP => CAccMgr.Instance.ISSVIP;

    public static int CAccMgr_Profession => CAccMgr.Instance.Profession;

    public static bool CAccMgr_isAwadedUserReserach
    {
        get => CAccMgr.Instance.isAwadedUserReserach;
        set => CAccMgr.Instance.isAwadedUserReserach = value;
    }

    public static long CAccMgr_DayOnlineTime
    {
        get => CAccMgr.Instance.DayOnlineTime;
        set => CAccMgr.Instance.DayOnlineTime = value;
    }

    public static long CAccMgr_BossSeq
    {
        get => CAccMgr.Instance.CurBossSeq;
        set => CAccMgr.Instance.CurBossSeq = value;
    }

    private static SceneActor? HeroActor => ActorManager.Instance?.GetHeroActor() as SceneActor;

    public static bool CAccMgr_Wenjuanjieguo() => CAccMgr.Instance.wenjuanjieguo();

    public static string CAccMgr_GetActivityDateString(int day) => CAccMgr.Instance.GetActivityDateString(day);

    public static void CAccMgr_SetSign(bool isSign) => CAccMgr.Instance.SetSign(isSign);

    public static float CAccMgr_GetExpSliderValue() => CAccMgr.Instance.GetExpSliderValue();

    public static int GetDayLofinTimes() => CAccMgr.Instance.m_dayLoginTimes;

    public static bool ShowQuastionnaire() => CAccMgr.Instance.m_questInfo != null;

    public static bool CCardSys_IsThousandthByCreatureAttributeType(int type) => CreatureAttributeType.IsThousandthByCreatureAttributeType(type);

    public static bool CCardSys_IsThousandthByProperty(int Property) => CreatureAttributeType.IsThousandthByProperty(Property);

    public static string GetAttrNameByType(int attrType) => TextData.GetText(attrType + 100);

    /// <summary>The name and the value of an attribute's text, which has three pieces.</summary>
    public static List<string> GetAttributeElements(int textId) => TextData.GetText(textId).Split(',') is var pieces ? [pieces[0], pieces[2]] : [];

    public static string[] GetAttrStr(string targetStr, int index) => TextData.GetText(188030 + index, targetStr).Split(',');

    public static List<string> GetPracticeContent() => [.. TextData.GetText(2601018).Split('\n')];

    public static bool CheckIsHeroByRid(long rid) => ActorManager.Instance?.GetActorByID(rid) is SceneActor { m_IsHero: true };

    public static string? GetHeadIconByRID(long rid) =>
        ActorManager.Instance?.GetActorByID(rid) is SceneActor { attributeComponent.scenePlayerData: { } player }
            ? BaseUI.GetHeadByAvatar_Static(player.m_avatar, false) : null;

    /// <summary>The name of somebody who is here.</summary>
    public static string? GetNameByRID(long rid) => (ActorManager.Instance?.GetActorByID(rid) as SceneActor)?.attributeComponent.creatureData.m_name;

    public static int RTCultivateSys_GetWarFlagNum() => HeroActor?.viewComponent.warFlagNum ?? 0;

    public static float GetHeroHPRatio() => (HeroActor as PlayerActor ?? throw new LuaException("there is no hero")).attributeComponent.HPRatio;

    public static void EnableAI(bool able) => HeroActor?.SendActorComponentEvent(new ActorAIEvent(able));

    public static bool GetEnableAI() => HeroActor?.GetActorComponent<ActorAIComponent>()?.EnableAI == true;

    public static void SetIdle() => HeroActor?.SendStateEvent(IdleEvent.Default);

    /// <summary>Ends the digging for treasure.</summary>
    public static void StopWabaoAnim() => SetIdle();

    public static void WaitUntilPlayerIdle(LuaFunction callback) =>
        TimerSys.Instance.AddWaitUntilEvent(() => callback.Call(), () => HeroActor is not PlayerActor hero || hero.StateType == ActorStateType.Idle);

    public static void AddMysteryBuff(int buffid) => AddOwnBuff(HeroActor ?? throw new LuaException("there is no hero"), buffid, BuffCauseType.Other);

    public static void AddPetPhalanxBuff(int buffid) => AddOwnBuff(HeroActor, buffid, BuffCauseType.PetPhalanx);

    private static void AddOwnBuff(SceneActor? hero, int buff, BuffCauseType cause) =>
        hero?.SendActorComponentEvent(new ActorAddBuffEvent { m_fromActor = hero, m_targetActor = hero, m_buffId = buff, m_causeType = cause });
}
