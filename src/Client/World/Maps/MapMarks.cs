namespace Client;

/// <summary>
/// Marks of actors on a map: friends and enemies of the hero, and chiefs. The marks hang below one node and are used again, so that a crowd
/// that comes and goes makes no new ones.
/// </summary>
/// <param name="place">What the marks hang under; a unit there is a metre of the land.</param>
/// <param name="mark">A copy of it stands for each actor. It has a sprite "ico" and a label "name".</param>
public sealed class MapMarks(Node place, Node mark)
{
    private const int Enemy = 10, Friend = 9, TeamMate = 8, Outlaw = 7;

    /// <summary>Between the middles of two marks, in units of a mark.</summary>
    private const float Room = 23;

    private float _timer;

    /// <summary>Only the small map asks whether a mark belongs on the main screen.</summary>
    public bool IsOnMainScreen { get; init; }

    public static bool CanNpcShow(ResNPC npc) =>
        npc.sceneID == MapMgr.Instance.CurrentMapID && npc.showInMap == 1 && TaskNPCSys.Instance.CanNpcShow(npc)
            && !TaskNPCSys.Instance.m_closedNpcList.Contains(npc.ID);

    /// <summary>Call it every frame; it looks now and then.</summary>
    public void RefreshMapPlayer()
    {
        const int Milliseconds = 1000001;
        if (IsDue(Milliseconds))
        {
            Refresh(ActorManager.PlayerType, KindOfPlayer);
        }
    }

    /// <summary>Call it every frame; it looks now and then.</summary>
    public void RefreshMapBoss()
    {
        const int Milliseconds = 1000002;
        if (IsDue(Milliseconds))
        {
            Refresh(ActorManager.NPCType, KindOfBoss);
        }
    }

    /// <summary>A townsman's sign, or his words once the hero has the level for them.</summary>
    public Node CreateMapNpcItem(ResNPC npc)
    {
        var kind = TableLoader.Instance.Find<ResMiniMap>(npc.mapshowtype);
        var node = Add($"{npc.name}_{npc.ID}", new SceneTableData(npc).position, kind?.icon ?? "map_blue", kind?.scale ?? 1);
        if (npc.maptext.Length > 0 && CAccMgr.Instance.Level >= npc.maptextlevel)
        {
            node.Find("ico")?.SetActive(false);
            BaseUI.SetLabel(node.Find("name"), npc.maptext);
            node.Find("name")?.SetActive(true);
            node.LocalScale = mark.LocalScale;
        }
        return node;
    }

    /// <summary>The sprite for a player; null for none.</summary>
    public string? GetPlayerMapIco(SceneActor player) => KindOfPlayer(player)?.icon;

    private ResMiniMap? KindOfPlayer(SceneActor player)
    {
        if (player.m_IsHero)
        {
            return null;
        }
        int? kind = MapMgr.Instance.CurrentMapType switch
        {
            enPworldMapType.enPworldMapType_HorseRace or enPworldMapType.enPworldMapType_SingleHorseRace => Enemy,
            enPworldMapType.enPworldMapType_WeaponKingWaiting or enPworldMapType.enPworldMapType_JingzhouWaiting => Friend,
            enPworldMapType.enPworldMapType_WeaponKingTangle when WeaponKingSys.Instance.MeleeMgrModule.CheckIfPlayerDead(player.m_SerialID) => null,
            enPworldMapType.enPworldMapType_WeaponKingTangle or enPworldMapType.enPworldMapType_WeaponKingArena =>
                SceneSys.Instance.CheckIsEnemy(player) ? Enemy : Friend,
            enPworldMapType.enPworldMapType_Jingzhou => JingZhouBattleSys.Instance.IsTeammate(player) ? Friend : Enemy,
            enPworldMapType.enPworldMapType_GuildLord or enPworldMapType.enPworldMapType_GuildCityBattle =>
                GuildCityBattleSys.Instance.IsTeamMate(player) ? Friend : Enemy,
            _ => TeamSys.Instance.CheckIsTeamMate(player.m_SerialID) ? TeamMate
                : player.attributeComponent.camp == CampType.RedCamp ? Outlaw : null,
        };
        return ShownKind(kind ?? 0);
    }

    /// <summary>For a monster that everybody should see coming; null for all others.</summary>
    private ResMiniMap? KindOfBoss(SceneActor actor) =>
        actor.attributeComponent.creatureData is MonsterData monster ? ShownKind(TableLoader.Instance.Find<ResMonster>(monster.m_ID)?.mapshowtype ?? 0) : null;

    private ResMiniMap? ShownKind(int kind) =>
        TableLoader.Instance.Find<ResMiniMap>(kind) is { } row && (IsOnMainScreen ? row.ifshowinwindow : row.ifshowinmap) == 1 ? row : null;

    private bool IsDue(int constant)
    {
        var isDue = (_timer += Clock.Delta) >= ConstantsData.GetValue(constant) / 1000;
        _timer = isDue ? 0 : _timer;
        return isDue;
    }

    /// <summary>Marks the actors for which there is a kind of mark.</summary>
    private void Refresh(int actorType, Func<SceneActor, ResMiniMap?> kindOf)
    {
        var used = 0;
        foreach (var other in ActorManager.Instance.GetActorByType(actorType) ?? [])
        {
            if (other is SceneActor actor && kindOf(actor) is { } kind)
            {
                var node = used < place.ChildCount ? place.Children[used] : mark.Copy(place);
                used++;
                Put(node, $"{actor.attributeComponent.creatureData.m_name}_{actor.m_SerialID}", actor.viewComponent.position, kind.icon, kind.scale);
            }
        }
        for (; used < place.ChildCount; used++)
        {
            place.Children[used].Name = "NoUse";
            place.Children[used].SetActive(false);
        }
    }

    /// <summary>Adds a mark for something that stands still; beside its place where another lies there.</summary>
    public Node Add(string name, Vector3 at, string sprite, float scale = 1)
    {
        var node = mark.Copy(place);
        Put(node, name, at, sprite, scale);
        var (own, room) = (node.LocalPosition, Room * node.LocalScale.X);
        for (var turn = 1; place.Children.Any(other => other != node && other is { OwnActive: true, IsLeaving: false }
            && Vector3.Distance(other.LocalPosition, node.LocalPosition) < room); turn++)
        {
            var (y, x) = MathF.SinCos(turn * 2.4f);
            node.LocalPosition = own + (new Vector3(x, y, 0) * (room * 0.25f * MathF.Sqrt(turn)));
        }
        return node;
    }

    /// <summary>Writes a name below a mark, or above or beside it where it would cover another name.</summary>
    public void SetName(Node node, string name)
    {
        BaseUI.SetLabelActive(node.Find("name_down"), name);
        if (node.Find("name_down")?.Get<Label>() is not { } label)
        {
            return;
        }
        var below = label.Node.LocalPosition;
        var beside = (label.PrintedSize.X + Room) / 2;
        ReadOnlySpan<Vector3> places =
        [
            below, -below, new(beside, 0, 0), new(-beside, 0, 0), below * 1.7f, below * -1.7f, below * 2.4f, below * -2.4f,
        ];
        foreach (var spot in places)
        {
            label.Node.LocalPosition = spot;
            if (!place.Children.Any(other => other != node && !other.IsLeaving && Covers(other, node)))
            {
                return;
            }
        }
        label.Node.LocalPosition = below;
    }

    public void Clear() => TarvoUITools.DestoryChildsInTrans(place);

    private static bool Covers(Node one, Node other)
    {
        if (one.Find("name_down") is not { OwnActive: true } a || other.Find("name_down") is not { OwnActive: true } b)
        {
            return false;
        }
        var between = one.LocalPosition + (a.LocalPosition * one.LocalScale) - other.LocalPosition - (b.LocalPosition * other.LocalScale);
        var room = (a.Get<Label>()!.PrintedSize + b.Get<Label>()!.PrintedSize) / 2 * one.LocalScale.X;
        return Math.Abs(between.X) < room.X && Math.Abs(between.Y) < room.Y * 0.8f;
    }

    /// <summary>The size is set each time: a mark that is used again may come from a map of another scale.</summary>
    private void Put(Node node, string name, Vector3 at, string sprite, float scale)
    {
        (node.Name, node.LocalScale) = (name, mark.LocalScale * scale);
        node.LocalPosition = PrimaryMiniMapModule.PointOf(MapMgr.Instance.CurrentMapID, at);
        TarvoUITools.LoadUISprite(node.Find("ico"), sprite, false);
        node.Find("ico")?.SetActive(true);
        node.Find("name")?.SetActive(false);
        node.SetActive(true);
    }
}
