using System.Globalization;
using tarvo;
using tarvo_resource;

namespace Client;

/// <summary>A window on the map around the hero, with the name of the place.</summary>
public sealed class PrimaryMiniMapModule : ModuleRoot
{
    /// <summary>Map pictures have so many units for a metre of the land; their middle is the origin.</summary>
    private const float UnitsPerMetre = 2;

    /// <summary>How much of the land shows from left to right.</summary>
    private const float VisibleMetres = 90;

    private Vector2 m_mapMetres;
    private TextureView? mMapZoneItemTexture;
    private Node? playerItem, mTransMapNpc, m_coordinatesTrans;
    private Vector3 m_lastPos;
    private (int X, int Z) _shownPlace;

    /// <summary>Where a place of the land lies on its map, in metres from the map's middle; what the map's row says moves and stretches it.</summary>
    public static Vector3 PointOf(int mapId, Vector3 place)
    {
        const float Hundredths = 100;
        var scale = MapMgr.FindMap(mapId) is { mapScale: > 0 } row ? row.mapScale / Hundredths : 1;
        return new Vector3(new Vector2(place.X, place.Z) + GetMapOff(mapId), 0) * scale;
    }

    /// <summary>How far a map's picture is off, in metres. Both numbers have to be there.</summary>
    public static Vector2 GetMapOff(int mapId) =>
        MapMgr.FindMap(mapId) is { mapOffX: not 0, mapOffY: not 0 } row ? new Vector2(row.mapOffX, row.mapOffY) / 100 : default;

    /// <summary>Shows a map's picture, and tells how many metres it covers; none when there is no picture.</summary>
    public static Vector2 SetMinMapById(TextureView texture, int mapId)
    {
        var name = MapMgr.FindMap(mapId) is { mapPicName: { Length: > 0 } own } ? own : $"miniZoneMap{mapId}";
        if (ResourceManager.Instance.LoadResource<Node>($"{PathUtils.ResourceRefPath}TarvoUI/Texture/BgImg/map/{name}.prefab")?.Get<TextureView>() is not { } picture)
        {
            return default;
        }
        texture.Texture = picture.Texture;
        return picture.Size / UnitsPerMetre;
    }

    public override void HandleWidgetClick(Node obj)
    {
        if (!CheckBtnCanClick(obj))
        {
            return;
        }
        base.HandleWidgetClick(obj);
        switch (obj.Name)
        {
            case "top1" when MapMgr.Instance.IsWeaponKing():
                ShowTips(1600534);
                break;
            case "top1":
                ShowShieldAll(GetTrans("shieldAll") is { OwnActive: false });
                break;
            case "top2":
                EventSys.Instance.AddEventNow(EEventType.FullScreenIconVisible, false);
                break;
            case "shield1":
                Shield(ShieldType.Intelligence, "icon_common_eye");
                break;
            case "shield2":
                Shield(ShieldType.ShieldAll, "ico_interface_quanbu");
                break;
            case "shield3":
                Shield(ShieldType.ShieldFriend, "ico_interface_haoyou");
                break;
            case "ExitShield":
                ShowShieldAll(false);
                break;
            case "MapCollider" when MapMgr.Instance.CurrentMapType is not (enPworldMapType.enPworldMapType_HorseRace or enPworldMapType.enPworldMapType_SingleHorseRace):
                TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.map_ui_window, true);
                break;
        }
    }

    protected override void CreateModule()
    {
        mMapZoneItemTexture = GetTrans(m_currentTrans, "miniZoneMap")?.Get<TextureView>();
        playerItem = GetTrans(m_currentTrans, "weizhi");
        mTransMapNpc = GetTrans(m_currentTrans, "mapNpc");
        m_coordinatesTrans = GetTrans(m_currentTrans, "coordinates");
        EventSys.Instance.AddHandler(EEventType.EndCreateScene, (_, _, _) => ShowMap());
        EventSys.Instance.AddHandler(EEventType.UI_Msg_UpdateMiniMapName, (_, _, _) => SetMapName());
    }

    protected override void InitModule(bool isOpen, int state)
    {
        if (isOpen)
        {
            ShowMap();
        }
        else
        {
            StopRoutines();
        }
        SetActive(GetTrans("city_Tip"), false);
        SetActive(GetTrans("shieldAll"), false);
    }

    /// <summary>Hides other players, and shows on the button which.</summary>
    private void Shield(ShieldType type, string sign)
    {
        GameActorManager.ThisInstance.ShieldAllPlayer(type);
        SetSprite(GetTrans("SeeIcon"), sign);
        ShowShieldAll(false);
    }

    /// <summary>The list of which players to see.</summary>
    private void ShowShieldAll(bool show)
    {
        var list = GetTrans("shieldAll");
        if (show)
        {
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
        var place = hero.position;
        if (playerItem != null)
        {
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
        var part = new Vector2(VisibleMetres, VisibleMetres * size.Y / size.X) / m_mapMetres;
        var point = PointOf(MapMgr.Instance.CurrentMapID, place);
        var middle = (new Vector2(point.X, point.Y) / m_mapMetres) + new Vector2(0.5f);
        mMapZoneItemTexture.UvRect = new(middle - (part / 2), part.X, part.Y);
        if (mTransMapNpc != null)
        {
            mTransMapNpc.LocalPosition = point * (-size.X / VisibleMetres);
        }
        (int X, int Z) whole = ((int)place.X, (int)place.Z);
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
        m_mapMetres = SetMinMapById(mMapZoneItemTexture, MapMgr.Instance.CurrentMapID);
        GetTrans(m_currentTrans, "animationRoot")?.SetActive(m_mapMetres != default);
        if (m_mapMetres == default)
        {
            return;
        }
        m_lastPos = new(float.NaN);
        SetMapName();
        MarkTownspeople();
    }

    private void SetMapName()
    {
        var name = TableLoader.Instance.Find<ResSceneMap>(MapMgr.Instance.CurrentMapID)?.mapName ?? "";
        var label = GetTrans(m_currentTrans, "state_label");
        if (label?.Get<Label>()?.Text == name)
        {
            return;
        }
        SetLabel(label, name);
        StopRoutines();
        if (Node.Active && name.Length > 0)
        {
            StartRoutine(ShowCityTip(name));
        }
    }

    /// <summary>The name of a place, large, when the hero comes there.</summary>
    private System.Collections.IEnumerator ShowCityTip(string name)
    {
        const float ReadingSeconds = 2, FadingSeconds = 1;
        if (GetTrans("city_Tip") is not { } tip || tip.Get<TweenAlpha>() is not { } tween)
        {
            yield break;
        }
        tip.SetActive(true);
        SetLabel(GetTrans(tip, "blackText"), name);
        tween.Restart();
        yield return Wait.Seconds(ReadingSeconds);
        tween.Play(false);
        yield return Wait.Seconds(FadingSeconds);
        tip.SetActive(false);
    }

    private void MarkTownspeople()
    {
        if (mTransMapNpc == null || mMapZoneItemTexture == null || GetTrans(m_currentTrans, "mapMark") is not { } mark)
        {
            return;
        }
        TarvoUITools.DestoryChildsInTrans(mTransMapNpc, mark);
        foreach (var npc in TableLoader.Instance.All<ResNPC>())
        {
            if (npc.sceneID != MapMgr.Instance.CurrentMapID || npc.showInMap != 1 || !TaskNPCSys.Instance.CanNpcShow(npc)
                || TaskNPCSys.Instance.m_closedNpcList.Contains(npc.ID) || TableLoader.Instance.Find<ResMiniMap>(npc.mapshowtype) is not { } kind)
            {
                continue;
            }
            var place = new SceneTableData(npc).position;
            var node = mark.Copy(mTransMapNpc);
            node.Name = $"{npc.name}_{npc.ID}";
            node.LocalPosition = PointOf(npc.sceneID, place) * (mMapZoneItemTexture.Width / VisibleMetres);
            SetSprite(node, kind.icon);
            node.SetActive(true);
        }
        mark.SetActive(false);
    }
}
