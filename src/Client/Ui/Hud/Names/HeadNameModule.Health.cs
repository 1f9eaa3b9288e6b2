/*
 * Draws the health bars and decides when they are seen. AddOrUpdateCreatureHp takes in a change:
 * it makes a label for a living actor that has none, sets the flags of the record and then has
 * SetName and SetHP redraw it. SetHP shows or hides the bar, picks its sprites by quality and
 * friendship, and sets its fill. The two sprite helpers also resize the widgets they are given, so
 * they are more than lookups.
 */
namespace Client;

/// <summary>The bars of health under the names: friend or foe, common or feared.</summary>
public partial class HeadNameModule
{
    /// <summary>1 for chiefs, 2 for captains and 3 for the rest.</summary>
    public static int GetMonsterTypeByQuality(int quality) => quality <= 2 ? 3 : quality <= 4 ? 2 : 1;

    /// <summary>What a kind of monster shows over its head on a kind of map.</summary>
    public static ResMonsterTop? GetMonsterTopConfig(int mapType, int quality) =>
        TableLoader.Instance.Find<ResMonsterTop>(new ResMonsterTopID { scene = mapType, monsterType = GetMonsterTypeByQuality(quality) });

    /// <summary>
    /// Needs both an actor and a bar. The record's ShowHP and the actor itself must both allow the
    /// bar; while it is hidden, sprites and value are not refreshed.
    /// </summary>
    private static void SetHP(FieldActorHeadName record)
    {
        if (record.sceneActor is not { } actor || record.m_hpSTM is not { } bar)
        {
            return;
        }
        bar.Node.SetActive(record.ShowHP && actor.CanShowHpbar());
        if (bar.Node.OwnActive)
        {
            var (back, front) = (bar.Node.Find("bg"), bar.Node.Find("front"));
            TarvoUITools.LoadUISprite(back, GetHPBgResName(actor, back), false);
            TarvoUITools.LoadUISprite(front, GetHPValueResName(actor, front), false);
            // A dead actor shows an empty bar whatever its ratio says, and a ratio of 1.2 is drawn
            // as 1.
            bar.Value = actor.StateType == ActorStateType.Dead ? 0 : Math.Clamp(actor.attributeComponent.HPRatio, 0, 1);
        }
    }

    /// <summary>The sprite behind the bar, for which the widget gets its size.</summary>
    private static string GetHPBgResName(SceneActor creature, Node? trans)
    {
        var (name, size) = QualityOf(creature) switch
        {
            >= 2 and <= 4 => ("jymonster", new Vector2(79, 15)),
            var quality when quality >= Constants.BOSS_MIN_QUALITY => ("bg_bosshp", new(144, 30)),
            _ => ("batman_biood_bg", new(60, 4)),
        };
        trans?.Get<Widget>()?.Size = size;
        return name;
    }

    /// <summary>The sprite of the bar itself, for which the widget gets its size and place.</summary>
    private static string GetHPValueResName(SceneActor creature, Node? trans)
    {
        var quality = QualityOf(creature);
        // Townsmen and monsters are friends by their camp, players by the rules of the map; any
        // other kind of actor counts as no friend.
        var isFriend = creature is NPCActor ? creature.attributeComponent.camp == CampType.GreenCamp : creature is PlayerActor && IsFriend(creature);
        // Qualities 3 and 4 are caught first, for friend and foe alike. The large boss bar, 104
        // wide and moved by 9, is for foes only; a friend of that quality falls through to the
        // plain bar of 61.
        var (name, size, x) = (isFriend, quality) switch
        {
            (_, 3 or 4) => (isFriend ? "friend_biood" : "jymonster2", new Vector2(62, 4), 6),
            (false, _) when quality >= Constants.BOSS_MIN_QUALITY => ("jymonster2", new(104, 8), 9),
            _ => (isFriend ? "friend_biood" : "batman_biood", new(61, 4), 0),
        };
        trans?.Get<Widget>()?.Size = size;
        trans?.LocalPosition = new(x, 0, 0);
        return name;
    }

    /// <summary>
    /// Players and all others without monster data count as quality 0, which leads to the plain
    /// sprites.
    /// </summary>
    private static int QualityOf(SceneActor creature) =>
        creature is NPCActor && creature.attributeComponent.creatureData is MonsterData monster ? monster.m_quality : 0;

    /// <summary>
    /// While a duel is being fought nobody is a friend. Otherwise battle maps ask their own system,
    /// and elsewhere the hero himself and his team are friends.
    /// </summary>
    private static bool IsFriend(SceneActor player) => QiecuoSys.Instance.QiecuoState != TarvoQiecuoState.Fighting && MapMgr.Instance.CurrentMapType switch
    {
        enPworldMapType.enPworldMapType_PVP => SceneSys.Instance.CheckIsTeamMate(player),
        enPworldMapType.enPworldMapType_Jingzhou => JingZhouBattleSys.Instance.IsTeammate(player),
        enPworldMapType.enPworldMapType_SingleJingZhou => SingleJingZhouBattleSys.Instance.IsTeamMate(player),
        enPworldMapType.enPworldMapType_GuildCityBattle => GuildCityBattleSys.Instance.IsTeamMate(player),
        _ => player.m_IsHero || TeamSys.Instance.CheckIsTeamMate(player.m_SerialID),
    };

    /// <summary>An actor was hurt or healed, or died: then its bar goes.</summary>
    private void AddOrUpdateCreatureHp(SceneActor? actor, bool alive)
    {
        if (actor == null)
        {
            return;
        }
        // Only the living get a new label; news of a death without one ends at the lookup below.
        if (alive && !m_rtActorNameLabels.ContainsKey(actor.m_SerialID))
        {
            AddOrUpdateNameLabel(actor);
        }
        if (!m_rtActorNameLabels.TryGetValue(actor.m_SerialID, out var record))
        {
            return;
        }
        if (alive)
        {
            // Once an actor has been hit, the settings for after an attack become its defaults, so
            // the name may appear or vanish together with the bar.
            record.ShowHP = record.m_defaultShowHP = record.m_canShowHPAfterAttacked;
            record.m_defalutShowName = record.m_canShowNameAfterAttacked;
        }
        else
        {
            record.ShowHP = false;
        }
        record.m_nameStr = actor.attributeComponent.GetHeadName();
        record.m_hpRootTrans?.SetActive(record.ShowHP);
        // In a Jingzhou battle the name of an actor without health left is not rewritten. The
        // check reads the health itself, not the alive argument.
        if (!MapMgr.Instance.isJingZhouBattle() || actor.attributeComponent.creatureData.m_currentHP > 0)
        {
            SetName(record);
        }
        // Comes after the flags, because SetHP reads ShowHP.
        SetHP(record);
    }
}
