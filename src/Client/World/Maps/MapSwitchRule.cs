namespace Client;

/// <summary>Whether the player may leave for another map.</summary>
public sealed class MapSwitchRule : MapRuleBase
{
    /// <summary>Maps with a higher limit are closed.</summary>
    private const int HighestLimit = 998;

    public static MapSwitchRule Instance { get; } = new();

    public bool CheckSwitchMap(EnterMapInfo? mapInfo, bool force)
    {
        if (mapInfo == null || force || mapInfo.mapType == enPworldMapType.enPworldMapType_UnKnow)
        {
            return true;
        }
        var isToBattle = mapInfo.mapType == enPworldMapType.enPworldMapType_Jingzhou;
        return Current switch
        {
            enPworldMapType.enPworldMapType_HorseRace => Refuse(NotNowText, InRaceText),
            enPworldMapType.enPworldMapType_Jingzhou when !isToBattle && JingZhouBattleSys.Instance.GetCurrentState() == JZState.Started =>
                Refuse(NotNowText, JingZhouBattleSys.Instance.GetCurJingZhouType() == JingZhouBattleType.NormalJingZhou
                    ? InOpenBattleText : (int)EnumText.ET_GatheringOfHeroes),
            enPworldMapType.enPworldMapType_JingzhouWaiting when !isToBattle => Refuse(NotNowText, (int)EnumText.ET_GatheringOfHeroes),
            _ => mapInfo.mapType switch
            {
                enPworldMapType.enPworldMapType_MainCity => CheckEnterMapLevel(mapInfo.mapID),
                enPworldMapType.enPworldMapType_SingleFuben => CheckDungeonLevel(mapInfo.mapID),
                _ => true,
            },
        };
    }

    public bool CheckEnterMapLevel(int mapID)
    {
        if (MapMgr.FindMap(mapID) is not { } map)
        {
            return true;
        }
        if (map.levelLimit > HighestLimit)
        {
            BaseUI.ShowTips(EnumText.ET_LandClosed);
            return false;
        }
        if (CAccMgr.Instance.Level >= map.levelLimit)
        {
            return true;
        }
        BaseUI.ShowTips(EnumText.ET_LandFromLevel, map.levelLimit.ToString());
        return false;
    }

    /// <summary>The server would refuse too, but doesn't say which level it takes.</summary>
    private static bool CheckDungeonLevel(int dungeon)
    {
        if (TableLoader.Instance.Find<map>(dungeon) is not { } row || CAccMgr.Instance.Level >= row.maplevel)
        {
            return true;
        }
        BaseUI.ShowLevelTips((int)EnumText.ET_PlaceLevelTooLow, row.maplevel);
        return false;
    }
}
