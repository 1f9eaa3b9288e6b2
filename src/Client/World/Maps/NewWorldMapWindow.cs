/*
 * Shows the map zones in a window, marks who holds each and moves the hero to the one that is
 * touched. Opening fills the places from the data at hand, then requests the city battle info and
 * fills them again when it arrives, so InitMapZoneItem has to bear repetition. The node's name
 * carries the zone ID from filling to touch: Click hands a place to onClickMapZoneItem, which
 * reads the ID back for NormalMapTransfer. There WhyNotTo decides whether the hero goes or a tip
 * gives the reason.
 */
namespace Client;

/// <summary>The province: a place for each open map, and who holds it. A touch takes the hero there.</summary>
public sealed class NewWorldMapWindow : WindowRoot
{
    private const string m_StrMapZoneItem = "ZoneMap";
    private const int HighestLevel = 998;

    private IReadOnlyDictionary<int, GuildCityBattleSys.CbCityInfo>? m_cityInfoDic;

    protected override void Opened(int state)
    {
        const int Opened = 1502201;
        GameAnalyzeSys.Instance.AddDataPacket(Opened);
        InitMapZoneItem();
        GuildCityBattleSys.Instance.RequestCityBattleInfo(_ => InitMapZoneItem());
    }

    public override void Click(Node obj)
    {
        const int Closed = 1502202, NoGuildText = 1001003;
        switch (obj.Name)
        {
            case "btn_close":
                GameAnalyzeSys.Instance.AddDataPacket(Closed);
                CloseSelf();
                break;
            case "btn_citybattle" when GuildSys.Instance.getGuildInfo() == null:
                ShowTips(NoGuildText);
                break;
            case "btn_citybattle":
                CloseSelf();
                OpenWindow(TarvoWindowEnum.guild_citybattle_ui_window);
                break;
            // From here on the cases match whatever node was touched, and the first whose guard
            // holds ends the matter. The named buttons stand above them, so the window can still
            // be closed during an escort.
            case var _ when MountSys.Instance.IsChengkeState(true):
                break;
            case var _ when PVEEscortSys.Instance.IsPVEEScortting:
                ShowTips(EnumText.ET_InEscort);
                break;
            case var _ when !MarriageSys.Instance.CheckInParade(true):
                onClickMapZoneItem(obj);
                break;
        }
    }

    /// <summary>
    /// Absent data counts as stage 0: a zone with breakState 0 is then open, one with breakState 1
    /// is not.
    /// </summary>
    private static bool HasRealmFor(ResSceneMap zone) => (LimitBreakSys.Instance.GetLBData()?.stage ?? 0) >= zone.breakState;

    /// <summary>Null when the hero may go there.</summary>
    private static string? WhyNotTo(ResSceneMap zone)
    {
        const int PassengerText = 2200012, RealmText = 6220023;
        // The order settles which reason is shown when several apply: closed land, a rider, the
        // hero's level, the realm. A limit of 999 exceeds HighestLevel and closes the land to
        // every hero.
        if (zone.levelLimit > HighestLevel)
        {
            return TextData.GetText(EnumText.ET_LandClosed);
        }
        // Riders are held to the same limit as the hero, and the first one below it is named. With
        // a limit of 60, a hero at 70 and a rider at 55, the rider stops the journey.
        if (ActorManager.Instance.GetHeroActor()?.attributeComponent.scenePlayerData?.m_followers.Find(rider =>
            rider.m_level < zone.levelLimit) is { } passenger)
        {
            return TextData.GetText(PassengerText, passenger.m_name);
        }
        if (CAccMgr.Instance.Level < zone.levelLimit)
        {
            return TextData.GetText(EnumText.ET_LandFromLevel, $"{zone.levelLimit}");
        }
        if (HasRealmFor(zone))
        {
            return null;
        }
        if (TableLoader.Instance.Find<ResBreakState>(zone.breakState) is { } realm)
        {
            return TextData.GetText(RealmText, $"{zone.levelLimit}", realm.stateName);
        }
        // A realm without a table row does not open the way; the refusal stands and falls back to
        // the level text.
        Log.Error("Error : BreakState Not Found!");
        return TextData.GetText(EnumText.ET_LandFromLevel, $"{zone.levelLimit}");
    }

    private void InitMapZoneItem()
    {
        const int LevelText = 2200011, RealmZone = 118, OwnAvatar = -1;
        m_cityInfoDic = GuildCityBattleSys.Instance.GetCityInfoDic();
        foreach (var zone in TableLoader.Instance.All<ResSceneMap>())
        {
            // The answer to the request can arrive after the window is gone, hence the test for
            // destruction before any node is touched.
            if (IsDestroyed || (enPworldMapType)zone.type is not (enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_Mine))
            {
                continue;
            }
            if ((Node.FindDeep("chengchi" + zone.ID) ?? Node.FindDeep(m_StrMapZoneItem + zone.ID)) is not { } place)
            {
                Log.Error("NewWorldMapWindow - mMapZoneItem is null index = " + zone.ID);
                continue;
            }
            // Both spellings end up as one name. "chengchi118" becomes "ZoneMap118", which the
            // second filling finds through the fallback above and from which a touch reads 118.
            place.Name = m_StrMapZoneItem + zone.ID;
            place.SetActive(zone.ID != RealmZone || ConstantsData.CheckFunctionIsOn(EnumFunctionID.LimitBreak));
            SetLabel(place.Find("label"), zone.mapName);
            var level = zone.levelLimit is >= 1 and <= HighestLevel ? TextData.GetText(LevelText, $"{zone.levelLimit}") : null;
            SetLabelActive(place.Find("lv"), level);
            // Limits such as 0 or 999 give no level text, so the name takes the plate's position
            // instead of leaving a gap.
            if (level == null && place.Find("label") is { } name && place.Find("plate") is { } plate)
            {
                name.LocalPosition = plate.LocalPosition;
            }
            // Grey covers the hero's own level and realm only. A place in full colour can still be
            // refused because of a rider.
            SetGray(place.Find("picture"), CAccMgr.Instance.Level < zone.levelLimit || !HasRealmFor(zone));
            SetActive(place.Find("me"), zone.ID == MapMgr.Instance.CurrentMapID);
            SetSprite(GetTrans(place, "head"), GetHeadByAvatar(OwnAvatar, false));
            SetCityBattleInfo(place, zone.ID);
        }
    }

    private void SetCityBattleInfo(Node place, int cityId)
    {
        const int FreeText = 1001021, OursText = 1001022, TheirsText = 1001023;
        var (city, guild) = (m_cityInfoDic?.GetValueOrDefault(cityId), GuildSys.Instance.getGuildInfo()?.id);
        // Without the null test a player without a guild would count as holder of a city without
        // an owner, since null equals null. isFought also implies that city is set, which the
        // attackers lookup below relies on.
        var (isOurs, isFought) = (guild != null && city?.owner?.id == guild,
            city != null && guild != null && GuildCityBattleSys.Instance.InPrepareOrBattleTime());
        SetActive(place.Find("ico_zhanling"), city != null);
        SetLabel(place.Find("ico_zhanling"),
            city?.owner?.name is { Length: > 0 } holder ? TextData.GetText(isOurs ? OursText : TheirsText, holder) : TextData.GetText(FreeText));
        SetActive(place.Find("ico_fangshou"), isFought && isOurs);
        SetActive(place.Find("ico_jingong"), isFought && city!.attackers.Exists(attacker => attacker.id == guild));
    }

    private void onClickMapZoneItem(Node place)
    {
        if (TarvoUITools.NumberAfter(place, m_StrMapZoneItem) is { } id)
        {
            NormalMapTransfer(id);
        }
    }

    private void NormalMapTransfer(int id)
    {
        var zone = MapMgr.FindMap(id)!;
        // The reason is checked before anything closes, so a refusal leaves the window open for
        // another choice.
        if (WhyNotTo(zone) is { } reason)
        {
            ShowTips(reason);
            return;
        }
        CloseSelf();
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.map_ui_window, false);
        TaskSys.Instance.SetCurrentTask(null);
        MapMgr.Instance.GoToMap(zone.sceneTranID[0], null);
    }
}
