/*
 * Takes the hero into a guild battle for a city and tidies up after it. On success PrepareEnterMap
 * announces the battle, asks for the scene, passes on monsters that came with the reply and
 * reports the city by name. InitUI lays the battle's overlay over the shared fight screen.
 * HandleExitBattle is called after a failed entry as well as on leaving, so both ways out end the
 * battle's special state.
 */
namespace Client;

/// <summary>The battle of the guilds for a city.</summary>
public sealed class GuildCityBattleMap : ContestMap
{
    public static GuildCityBattleMap Instance { get; } = new();

    protected override enPworldMapType Kind => enPworldMapType.enPworldMapType_GuildCityBattle;

    protected override string LogName => "citybattle";

    public override void PrepareEnterMap(SCPackage? msg, MapDataBase dataBase)
    {
        // Goes out as data: alone it names one event, and with the city's name added it names the
        // other. Translating it would change what is reported.
        const string Report = "参与城战";
        Log.Info("citybattle prepare enter map");
        base.PrepareEnterMap(msg, dataBase);
        EventSys.Instance.AddEventNow(Event.DT_EnterGuildBattle);
        Load(dataBase);
        var battle = GuildCityBattleSys.Instance.GetBattleInfoMgr();
        // The reply may already carry monsters. If the message, its body or the list is missing,
        // the battle's info is left as it was.
        if (msg?.body?.AImonsterList is { } monsters)
        {
            Log.Info("citybattle enter : receive totem push");
            battle?.UpdateBattleInfos(monsters.info);
        }
        // With no battle info or no known city only the report is dropped; the entry goes on.
        if (battle != null && MapMgr.FindMap(battle.m_cityId) is { } city)
        {
            DataEyeSys.Instance.SendCustomEvent(Report + city.mapName);
            DataEyeSys.Instance.SendTarvoEventData(Report, Report + city.mapName);
        }
    }

    /// <summary>The picture's quality was lowered for a battle that does not come.</summary>
    public override void EnterMapFailed(SCPackage msg, MapDataBase dataBase)
    {
        base.EnterMapFailed(msg, dataBase);
        GuildCityBattleSys.Instance.HandleExitBattle();
    }

    public override void InitUI()
    {
        base.InitUI();
        InitOverLay(true);
    }

    public override void InitOverLay(bool open) => Windows?.SetWindowStatus(TarvoWindowEnum.citybattle_play_ui_window, RessType.RT_FightWindow, open);

    /// <summary>By whatever way the hero leaves, the game runs again.</summary>
    public override void LeaveMapByType(enPworldMapType oldMapType)
    {
        base.LeaveMapByType(oldMapType);
        GuildCityBattleSys.Instance.HandleExitBattle();
        EventSys.Instance.AddEventNow(Event.GamePause, false);
        InitOverLay(false);
    }

    /// <summary>The server puts him where his side rises.</summary>
    public override void SafeReviveInCurrentMap()
    {
        if (ActorManager.Instance.GetHeroActor() is { } hero)
        {
            ReviveSys.Instance.SetReviveState(hero, false);
        }
        // Stands outside the check, so the names are refreshed even when no hero is found.
        HeadObjectSys.Instance.SetNameShowType();
    }

    public override LoseWindowConfig GetLoseWindowConfig(LoseCause cause, int spend_time_1, int spend_time_2)
    {
        const int CampText = 1001085, HintText = 1001086, WaitSeconds = 907317;
        var config = base.GetLoseWindowConfig(cause, spend_time_1, spend_time_2);
        if (cause != LoseCause.GetKilled)
        {
            return config;
        }
        // Put at 0 to stand before the buttons that the base may have added. Click and timeout
        // share one action, so a player who chooses nothing is revived in the safe zone too.
        config.buttonConfigs.Insert(0, new()
        {
            title = TextData.GetText(CampText),
            footerStr = TextData.GetText(HintText),
            countDown = ConstantsData.GetIntValue(WaitSeconds),
            disableDuringCount = true,
            clickAction = ReviveSys.Instance.ReviveInSafeZone,
            timeoutAction = ReviveSys.Instance.ReviveInSafeZone,
            reviveType = RevieType.Safe_Revive,
        });
        MainCityMap.NameKiller(config);
        return config;
    }

    protected override void BeforeRequest(EnterMapInfo mapInfo)
    {
        // Going from one city battle straight into another saves nothing. The way back then stays
        // the map saved before, instead of leading into the battle just left.
        if (MapMgr.Instance.CurrentMapID != -1 && !MapMgr.Instance.IsGuildCityBattle())
        {
            SaveLastMapInfo();
        }
    }
}
