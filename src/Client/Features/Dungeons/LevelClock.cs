/*
 * Adds up the playing time of a solo level and feeds time, health and hits to CFightInfoSys. Init
 * subscribes to events that set the limit and the two pause flags; Update adds frame time only
 * while the level is really being played, and raises LevelLimitOver when the limit is reached.
 * LevelBegin resets everything, the limit included, so a limit must be announced after it.
 */
using static Client.GameState.ELevelStateType;

namespace Client;

/// <summary>Times a level that the hero plays alone, ends it at its limit, and tells the fight's record how he fares.</summary>
[RegisterSystem(typeof(LevelClock), isInitNeed: false)]
public sealed class LevelClock : TCoreSystem<LevelClock>, IInitializeable, IUpdateable, IResetable
{
    /// <summary>
    /// Seconds used, the limit in seconds with 0 for none, and the hero's health in percent at the
    /// last update.
    /// </summary>
    private float _used, _limit, _health;
    private bool _isPaused, _isInMovie;

    /// <summary>Null where there is no limit.</summary>
    public int? SecondsLeft => _limit > 0 && IsTimed ? (int)MathF.Ceiling(Math.Max(_limit - _used, 0)) : null;

    /// <summary>
    /// The patterns bind before the &amp;&amp;, so the check on isRealUserInfo holds for all three
    /// map types.
    /// </summary>
    private static bool IsTimed => MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_SingleFuben
        or enPworldMapType.enPworldMapType_GuoGuanZhanJiang or enPworldMapType.enPworldMapType_Mystery && CAccMgr.Instance.isRealUserInfo;

    public void Init()
    {
        var events = EventSys.Instance;
        events.AddHandler(Event.LevelBegin, Reset);
        events.AddHandler(Event.UI_Msg_LevelLimitTime, limit => _limit = limit);
        // Extra time is ignored where no limit is set; adding it to 0 would create one.
        events.AddHandler(Event.MysteryAddTime, seconds => _limit += _limit > 0 ? seconds : 0);
        events.AddHandler(Event.UI_Msg_LevelLimitTimePause, isPaused => _isPaused = isPaused);
        events.AddHandler(Event.UI_Msg_MovieMode, isShown => _isInMovie = isShown);
        events.AddHandler(Event.BossCollapseStart, () => CFightInfoSys.Instance.setBossIsCollapse());
        events.AddHandler(Event.UI_Msg_UpdateCreatureHP, NoteAlly);
    }

    public void Reset()
    {
        _used = 0;
        _limit = 0;
        _health = 0;
        _isPaused = false;
        _isInMovie = false;
    }

    public void Update()
    {
        if (!IsTimed || !CBaseGameType.m_insceneOver || _isPaused || _isInMovie || SceneSys.Instance.GameIsPause
            || GameState.GetLevelStateType() is not (Level_Normal or Level_MonsterStandBy)
            || !MapMgr.Instance.m_ChangeMapEnd || GameActorManager.ThisInstance.GetHeroPlayer() == null)
        {
            return;
        }
        var (record, health) = (CFightInfoSys.Instance, WrapSys.GetHeroHPRatio() * 100);
        // A drop between two updates counts as one hit, however many blows caused it: 80 to 65
        // counts, a rise to 90 doesn't. After a reset _health is 0, so the first reading is never
        // taken for a hit.
        if (health < _health)
        {
            record.addHeroHurtedTime();
        }
        record.savePlayerHpRatio(_health = health);
        record.saveCostTime((int)(_used += Clock.Delta));
        if (_limit > 0 && _used >= _limit)
        {
            // Set before the event, so the next updates return early and don't raise it again.
            _isPaused = true;
            EventSys.Instance.AddEventNow(Event.LevelLimitOver);
        }
    }

    /// <summary>Some stars ask that those who fight beside the hero stay well.</summary>
    private static void NoteAlly(SceneActor who)
    {
        // Only actors of type PT_NPC backed by monster data are noted. The percentage is cut, not
        // rounded: a ratio of 0.756 is passed as 75.
        if (IsTimed && who is NPCActor { pointType: PointType.PT_NPC, attributeComponent: { creatureData: MonsterData ally, HPRatio: var health } })
        {
            CFightInfoSys.Instance.addNPCID(ally.m_ID, (int)(health * 100));
        }
    }
}
