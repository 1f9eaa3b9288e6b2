/*
 * Draws the land around the hero by sliding a UV rectangle over the map's picture, while the node
 * that carries the marks is shifted the opposite way. CreateModule finds the nodes and subscribes
 * the handlers, ShowMap loads the picture and sets m_mapMetres, and OnFrame then follows the hero.
 * A default m_mapMetres means that there is no map: OnFrame stops on it and HideMiniMap keeps the
 * panel hidden. Whoever changes what is shown resets m_lastPos to NaN, so that the next frame
 * draws even if the hero stands still.
 */
namespace Client;

/// <summary>A window on the map around the hero, with the name of the place.</summary>
public sealed class PrimaryMiniMapModule : ModuleRoot
{
    /// <summary>Map pictures have so many units for a metre of the land; their middle is the origin.</summary>
    private const float UnitsPerMetre = 2;

    /// <summary>How much of the land shows from left to right.</summary>
    private const float VisibleMetres = 90;

    /// <summary>
    /// Width and height of the loaded picture in metres. OnFrame divides by it, so default has to
    /// be ruled out first.
    /// </summary>
    private Vector2 m_mapMetres;
    private TextureView? mMapZoneItemTexture;
    private Node? playerItem, mTransMiniMap, m_coordinatesTrans;
    private MapMarks? _townspeople, _players, _bosses;
    private bool m_bShowMiniMap = true;
    private Vector3 m_lastPos;
    /// <summary>
    /// Whole metres last written to the label; the text is built again only when they change.
    /// </summary>
    private (int X, int Z) _shownPlace;

    /// <summary>The guild's challenge has the place of the map while it runs.</summary>
    private static bool IsChallenging => LuaRootSys.Instance.GetLuaSystem("ZhujiuSys")?.GetLuaData("m_IsChallenging") is true;

    /// <summary>Where a place of the land lies on its map, in metres from the map's middle; what the map's row says moves and stretches it.</summary>
    public static Vector3 PointOf(int mapId, Vector3 place)
    {
        const float Hundredths = 100;
        var scale = MapMgr.FindMap(mapId) is { mapScale: > 0 } row ? row.mapScale / Hundredths : 1;
        // The offset is added before scaling, and the land's Z becomes the map's Y. Place (10, 20)
        // with offsets 200 and 100 and mapScale 150 gives (12, 21) * 1.5 = (18, 31.5).
        return new Vector3(new Vector2(place.X, place.Z) + GetMapOff(mapId), 0) * scale;
    }

    /// <summary>How far a map's picture is off, in metres. Both numbers have to be there.</summary>
    public static Vector2 GetMapOff(int mapId) =>
        MapMgr.FindMap(mapId) is { mapOffX: not 0, mapOffY: not 0 } row ? new Vector2(row.mapOffX, row.mapOffY) / 100 : default;

    /// <summary>Shows a map's picture, and tells how many metres it covers; none when there is no picture.</summary>
    public static Vector2 SetMinMapById(TextureView texture, int mapId)
    {
        // A row without a picture name falls back to the id, so map 12 asks for miniZoneMap12.
        var name = MapMgr.FindMap(mapId) is { mapPicName: { Length: > 0 } own } ? own : $"miniZoneMap{mapId}";
        // A missing prefab and a prefab without a TextureView end alike: the caller gets default,
        // and the view keeps the texture it had.
        if (ResourceManager.Instance.LoadResource<Node>($"{PathUtils.ResourceRefPath}TarvoUI/Texture/BgImg/map/{name}.prefab")?.Get<TextureView>() is not { } picture)
        {
            return default;
        }
        texture.Texture = picture.Texture;
        // The size comes from the prefab's view, not from the one on screen: 1024 units are 512
        // metres.
        return picture.Size / UnitsPerMetre;
    }

    public override void Click(Node obj)
    {
        const int OpenedMap = 1500000, OpenedShields = 1501100, HidIcons = 1501200, Folded = 1501300, NobodyIsHidden = 1600534;
        switch (obj.Name)
        {
            // Has to stand before the plain "top1" case; in this campaign the list does not open
            // and only the tip comes.
            case "top1" when WeaponKingSys.Instance.IsInWeaponKingCampaign:
                ShowTips(NobodyIsHidden);
                break;
            case "top1":
                GameAnalyzeSys.Instance.AddDataPacket(OpenedShields);
                // Works as a toggle: a list that is off is opened, and one that is on, or absent,
                // goes the closing way.
                ShowShieldAll(GetTrans("shieldAll") is { OwnActive: false });
                if (!GameActorManager.CanChooseWhomToSee && GetTrans("shieldAll") is { OwnActive: true })
                {
                    // The choice will count elsewhere.
                    ShowTips(NobodyIsHidden);
                }
                break;
            case "top2":
                GameAnalyzeSys.Instance.AddDataPacket(HidIcons);
                EventSys.Instance.AddEventNow(Event.FullScreenIconVisible, false);
                break;
            case "shield1":
                Shield(ShieldType.Intelligence);
                break;
            case "shield2":
                Shield(ShieldType.ShieldAll);
                break;
            case "shield3":
                Shield(ShieldType.ShieldFriend);
                break;
            case "ExitShield":
                ShowShieldAll(false);
                break;
            case "MapCollider" when !IsRacing():
                GameAnalyzeSys.Instance.AddDataPacket(OpenedMap);
                OpenWindow(TarvoWindowEnum.map_ui_window);
                break;
            case "pack":
                GameAnalyzeSys.Instance.AddDataPacket(Folded);
                // Fold turns m_bShowMiniMap over, so the next line already reads the new state.
                // MapMgr keeps it for InitModule to restore.
                Fold(m_bShowMiniMap);
                MapMgr.Instance.m_isMiniMapFolded = !m_bShowMiniMap;
                break;
        }
    }

    protected override void CreateModule()
    {
        var events = EventSys.Instance;
        setUIElement();
        events.AddHandler(Event.EndCreateScene, OnSceneBuilt);
        events.AddHandler(Event.UI_Msg_UpdateMiniMap, initMapNpcItem);
        events.AddHandler(Event.UI_Msg_UpdateMiniMapName, SetMapName);
        events.AddHandler(Event.UI_Msg_ShowZhujiuUI, ZhujiuHideMinMap);
        // This event says whether to show and HideMiniMap asks whether to hide, hence the
        // negation; the Zhujiu event above is passed on as "hide" unchanged.
        events.AddHandler(Event.UI_Msg_HideMiniMap, show => HideMiniMap(!show));
        events.AddHandler(Event.UI_Msg_ShowBossHP, MakeRoomForBoss);
        events.AddHandler(Event.NewGuideTaskBegin, () => SetActive(GetTrans("shieldAll"), false));
    }

    private static bool IsRacing() =>
        MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_HorseRace or enPworldMapType.enPworldMapType_SingleHorseRace;

    private void setUIElement()
    {
        // The size a mark has after its carrier's scale. A view 180 wide gives the carrier a scale
        // of 2 and the mark 0.31, which together make 0.62 again.
        const float MarkSize = 0.62f;
        mMapZoneItemTexture = GetTrans("miniZoneMap")?.Get<TextureView>();
        (playerItem, mTransMiniMap, m_coordinatesTrans) = (GetTrans("weizhi"), GetTrans("MiniMap"), GetTrans("coordinates"));
        // Without these nodes the three families stay null, and the later calls on them do
        // nothing.
        if (mMapZoneItemTexture != null && mTransMiniMap != null && GetTrans("MapNpc") is { } mark)
        {
            // A unit of what carries the marks is a metre, and marks keep their size.
            var scale = mMapZoneItemTexture.Width / VisibleMetres;
            (mTransMiniMap.LocalScale, mark.LocalScale) = (new(scale, scale, 1), new(MarkSize / scale, MarkSize / scale, 1));
            MapMarks Family(string name) => new(GetTrans(name)!, mark) { IsOnMainScreen = true };
            (_townspeople, _players, _bosses) = (Family("mapNpc"), Family("mapPlayer"), Family("mapBoss"));
        }
    }

    private void OnSceneBuilt()
    {
        // Player marks belong to the scene that was left. Townspeople are cleared on the way
        // through ShowMap.
        _players?.Clear();
        ShowMap();
    }

    /// <summary>
    /// A request to show is not enough: without a loaded map the panel stays hidden.
    /// </summary>
    private void HideMiniMap(bool hide) => GetTrans(m_currentTrans, "animationRoot")?.SetActive(!hide && m_mapMetres != default);

    private void ZhujiuHideMinMap(bool hide)
    {
        if (IsChallenging)
        {
            HideMiniMap(hide);
        }
    }

    /// <summary>Folded, it leaves only the name of the place.</summary>
    private void Fold(bool folds, bool isPlay = true)
    {
        var panel = GetTrans("MapPanel");
        // A label that is folded away takes no text.
        (m_bShowMiniMap, m_lastPos, _shownPlace) = (!folds, new(float.NaN), (int.MinValue, 0));
        GetTrans("pack")?.LocalRotation = Geometry.Rotation(0, 0, folds ? 180 : 0);
        Array.ForEach(["MapCollider", "top1", "top2"], name => SetActive(GetTrans(name), !folds));
        // The panel must be active while its tween runs in either direction; the callback switches
        // it off only after folding.
        SetActive(panel, true);
        PlayTweenCallBack(panel, () => SetActive(panel, !folds), folds, isPlay);
    }

    protected override void InitModule(bool isOpen, int state)
    {
        // Comes before ShowMap, which may start a new tip. It also removes a tip whose routine was
        // stopped before it could hide it.
        SetActive(m_windowRoot?.GetTrans("city_Tip"), false);
        if (isOpen)
        {
            ShowMap();
            ShowWhomToSee();
            // One flag says folded and the other says shown, so equal values mean that they
            // disagree. If both are true, the map is shown but should be folded, and Fold(true)
            // puts that right.
            if (MapMgr.Instance.m_isMiniMapFolded == m_bShowMiniMap)
            {
                Fold(m_bShowMiniMap, isPlay: false);
            }
        }
        else
        {
            StopRoutines();
        }
        SetActive(GetTrans("shieldAll"), false);
    }

    /// <summary>Hides other players.</summary>
    private void Shield(ShieldType type)
    {
        const int FirstShield = 1501101;
        // The reported number is the first one plus the enum's value, so renumbering ShieldType
        // changes what is reported.
        GameAnalyzeSys.Instance.AddDataPacket(FirstShield + (int)type);
        GameActorManager.ThisInstance.ShieldAllPlayer(type);
        ShowWhomToSee();
        ShowShieldAll(false);
    }

    private void ShowWhomToSee() => SetSprite(GetTrans("SeeIcon"), GameActorManager.ThisInstance.m_curShieldType switch
    {
        ShieldType.ShieldAll => "ico_interface_quanbu",
        ShieldType.ShieldFriend => "ico_interface_haoyou",
        _ => "icon_common_eye",
    });

    /// <summary>The list of which players to see.</summary>
    private void ShowShieldAll(bool show)
    {
        var list = GetTrans("shieldAll");
        if (show)
        {
            // Switched on before the tween when opening; when closing, the list stays active until
            // the tween's callback.
            SetActive(list, true);
        }
        PlayTweenCallBack(list, show ? null : () => SetActive(list, false), show);
    }

    protected override void OnFrame()
    {
        if (mMapZoneItemTexture == null || m_mapMetres == default || ActorManager.Instance?.GetHeroActor()?.viewComponent is not { } hero)
        {
            return;
        }
        // Runs before the check for a standing hero, because others move while he does not.
        _players?.RefreshMapPlayer();
        _bosses?.RefreshMapBoss();
        var place = hero.position;
        if (playerItem != null)
        {
            // The heading about the land's vertical axis becomes a turn in the plane of the
            // screen, with the sign reversed.
            var turn = Geometry.Rotation(0, 0, -hero.EulerAngle.Y);
            if (playerItem.LocalRotation != turn)
            {
                playerItem.LocalRotation = turn;
            }
        }
        // The picture stands still while the hero does, and then costs nothing.
        if (Geometry.Same(place, m_lastPos))
        {
            return;
        }
        m_lastPos = place;
        var size = mMapZoneItemTexture.Size;
        // The share of the picture that is visible. A view of 180 by 120 on a map of 360 by 360
        // metres shows 90 / 360 = 0.25 across and 60 / 360 = 0.167 up.
        var part = new Vector2(VisibleMetres, VisibleMetres * size.Y / size.X) / m_mapMetres;
        var point = PointOf(MapMgr.Instance.CurrentMapID, place);
        // Points count from the picture's middle and UV from its corner, so half is added: 36
        // metres on a map of 360 gives 0.1 + 0.5 = 0.6.
        var middle = (new Vector2(point.X, point.Y) / m_mapMetres) + new Vector2(0.5f);
        mMapZoneItemTexture.UvRect = new(middle - (part / 2), part.X, part.Y);
        // Uses the same units per metre as the carrier's scale in setUIElement, so a mark at the
        // hero's own point lands in the middle. At width 180, point (36, -36) shifts the carrier
        // to (-72, 72).
        mTransMiniMap?.LocalPosition = point * (-size.X / VisibleMetres);
        (int X, int Z) whole = ((int)place.X, (int)place.Z);
        // The label shows the land's own X and Z, cut toward zero, not the moved and scaled map
        // point.
        if (whole != _shownPlace)
        {
            _shownPlace = whole;
            SetLabel(m_coordinatesTrans, string.Create(CultureInfo.InvariantCulture, $"{whole.X}, {whole.Z}"));
        }
    }

    private void ShowMap()
    {
        if (mMapZoneItemTexture == null)
        {
            return;
        }
        m_mapMetres = MapMgr.Instance.CanShowMiniMap() ? SetMinMapById(mMapZoneItemTexture, MapMgr.Instance.CurrentMapID) : default;
        // Needs m_mapMetres from the line above, and runs without a map too, since that is what
        // hides the panel.
        MakeRoomForBoss();
        if (m_mapMetres != default)
        {
            m_lastPos = new(float.NaN);
            SetMapName();
            initMapNpcItem();
        }
    }

    private void MakeRoomForBoss() =>
        HideMiniMap((MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_GuildLord && IsChallenging) || CAccMgr.Instance.CurBossSeq >= 1);

    private void SetMapName()
    {
        var (maps, tables) = (MapMgr.Instance, TableLoader.Instance);
        // Level ids 0 and -1 count as no level, so the map's type is left out of the choice.
        var name = (maps.CurrentLevelID is 0 or -1 ? default : maps.CurrentMapType) switch
        {
            enPworldMapType.enPworldMapType_OnlienFuben =>
                tables.Find<tarvo_resource.OnlineMap>(maps.CurrentLevelID) is { isOnlinePlot: not 1 } level ? level.name : "",
            enPworldMapType.enPworldMapType_SingleFuben => tables.Find<map>(maps.CurrentLevelID)?.name ?? "",
            _ => maps.GetNowMapStringName(),
        };
        SetLabel(GetTrans(m_currentTrans, "state_label"), name);
        // The last name lives in MapMgr rather than here, so opening the window again in the same
        // place brings no second tip.
        if (name == maps.nowShowStrMapName)
        {
            return;
        }
        // Set before the checks below: a name that gets no tip, as in a race, still counts as
        // shown.
        maps.nowShowStrMapName = name;
        // Ends a tip still running for the former place, so that two routines do not drive the
        // same node.
        StopRoutines();
        if (Node.Active && name.Length > 0 && !IsRacing())
        {
            StartRoutine(ShowCityTip(name));
        }
    }

    /// <summary>The name of a place, large, when the hero comes there.</summary>
    private System.Collections.IEnumerator ShowCityTip(string name)
    {
        const float ReadingSeconds = 2, FadingSeconds = 1;
        if (m_windowRoot?.GetTrans("city_Tip") is not { } tip || tip.Get<TweenAlpha>() is not { } tween)
        {
            yield break;
        }
        // Otherwise the tip could run its time behind the loading window.
        yield return Wait.Until(static () => HandleLoadingWindow.m_loadingOver);
        tip.SetActive(true);
        SetLabel(GetTrans(tip, "blackText"), name);
        tween.Restart();
        yield return Wait.Seconds(ReadingSeconds);
        tween.Play(false);
        // The tween is playing backwards here; hiding the node at once would cut the fading off.
        yield return Wait.Seconds(FadingSeconds);
        tip.SetActive(false);
    }

    private void initMapNpcItem()
    {
        // This also runs on an event without a new scene, and would otherwise add each mark a
        // second time.
        _townspeople?.Clear();
        foreach (var npc in TableLoader.Instance.All<ResNPC>().Where(MapMarks.CanNpcShow))
        {
            _townspeople?.CreateMapNpcItem(npc);
        }
    }
}
