namespace Client;

/// <summary>A mystery level. A script says how deep the hero is, and what strengthens his enemies.</summary>
public sealed class MysteryMap : SingleMap
{
    public static MysteryMap Instance { get; } = new();

    public ResMystery? CurMystery { get; set; }

    /// <summary>Tables with an "Id" and the kinds of monsters to "exclude".</summary>
    public Dictionary<string, object> EnemyBuffList { get; private set; } = [];

    private static LuaSystemRoot? Script => LuaRootSys.Instance.GetLuaSystem("MysterySys");

    /// <param name="id">The map, in its thousands.</param>
    public static EnterMapInfo GetEnterMapInfo(int id) => new(enPworldMapType.enPworldMapType_Mystery, id);

    public void InitMysteryCardBuff()
    {
        CCardSys.Instance.UpdateCallCardList();
        Hero?.SendActorComponentEvent(new ActorAddCardBuffEvent(CCardSys.Instance.GetMysteryFightCardInstance()));
    }

    public void Revive()
    {
        const int SecondsConstant = 1199001, RisenText = 3410029;
        var seconds = ConstantsData.GetIntValue(SecondsConstant);
        BaseUI.ShowTips(RisenText, seconds.ToString());
        EventSys.Instance.AddEventNow(Event.MysteryAddTime, seconds);
        ReviveSys.Instance.MoneyRevive();
    }

    public override void Enter(EnterMapInfo mapInfo)
    {
        base.Enter(mapInfo);
        CurMystery = TableLoader.Instance.Find<ResMystery>((int)(Script?.GetLuaDoubleData("CurrentLevel") ?? 0));
        EnemyBuffList = Script?.GetLuaTableData("CurrentEnemyBuff") ?? [];
        var id = mapInfo.mapID / 1000;
        var row = TableLoader.Instance.Find<map>(id);
        Start(new SingleMapData
        {
            m_MapId = id,
            m_MapType = enPworldMapType.enPworldMapType_Mystery,
            m_mapName = row?.name ?? "",
            m_MapFileName = row?.mapname
        });
    }

    public override void PrepareEnterMap(SCPackage? msg, MapDataBase dataBase)
    {
        const string Joined = "参与秘境";
        base.PrepareEnterMap(msg, dataBase);
        BeginFightRecord(msg, FightType.TYPE_Mystery);
        CFuBenSys.Instance.setSingleLevelReviveTime(RevivesPerLevel);
        CFuBenSys.Instance.setSelectedMapID(dataBase.m_MapId);
        CFightInfoSys.Instance.ClearConditionList();
        LoadingState.IsNeedStopBg = true;
        LoadLevel(dataBase.m_MapFileName);
        TellBegin(dataBase.m_MapId);
        DataEyeSys.Instance.onEventjoin(0);
        DataEyeSys.Instance.SendCustomEvent(Joined);
        DataEyeSys.Instance.SendTarvoEventData("秘境", Joined);
    }

    public override void HandleCreatSceneEnd()
    {
        base.HandleCreatSceneEnd();
        Script?.CallLuaFunc("AddBuffToHero");
    }

    public override void ChangeMapEnd()
    {
        base.ChangeMapEnd();
        InitMysteryCardBuff();
        EventSys.Instance.AddEventNow(Event.MysteryCountDownStart);
    }

    public override void LeaveMapByType(enPworldMapType oldMapType)
    {
        base.LeaveMapByType(oldMapType);
        EventSys.Instance.AddEvent(Event.BossCollapseEnd);
        DestroyArrow();
        (CurMystery, EnemyBuffList) = (null, []);
    }

    /// <summary>Whatever the cause, and whatever the player can pay, there is a way out.</summary>
    public override LoseWindowConfig GetLoseWindowConfig(LoseCause cause, int spend_time_1, int spend_time_2)
    {
        var config = base.GetLoseWindowConfig(cause, spend_time_1, spend_time_2);
        if (cause == LoseCause.GetKilled)
        {
            config.buttonConfigs =
            [
                new()
                {
                    title = TextData.GetText(MoneyText),
                    revive = ReviveSys.Instance.m_stRevieInfo.btnInfo_coin,
                    spendTime = spend_time_1,
                    disableDuringCount = true,
                    clickAction = Revive,
                    countDown = ConstantsData.GetIntValue(EnumConstants.EC_MoneyWait),
                    reviveType = RevieType.Money_Revive,
                },
            ];
            config.buttonConfigs.Insert(0, QuitButton(this));
        }
        return config;
    }
}
