using static Client.GameState.ELevelStateType;

namespace Client;

/// <summary>Times a level that the hero plays alone, ends it at its limit, and tells the fight's record how he fares.</summary>
[RegisterSystem(typeof(LevelClock), isInitNeed: false)]
public sealed class LevelClock : TCoreSystem<LevelClock>, IInitializeable, IUpdateable, IResetable
{
    private float _used, _limit, _health;
    private bool _isPaused, _isInMovie;

    /// <summary>Null where there is no limit.</summary>
    public int? SecondsLeft => _limit > 0 && IsTimed ? (int)MathF.Ceiling(Math.Max(_limit - _used, 0)) : null;

    private static bool IsTimed => MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_SingleFuben
        or enPworldMapType.enPworldMapType_GuoGuanZhanJiang or enPworldMapType.enPworldMapType_Mystery && CAccMgr.Instance.isRealUserInfo;

    public void Init()
    {
        var events = EventSys.Instance;
        events.AddHandler(EEventType.LevelBegin, (_, _, _) => Reset());
        events.AddHandler(EEventType.UI_Msg_LevelLimitTime, (_, limit, _) => _limit = Convert.ToSingle(limit));
        events.AddHandler(EEventType.MysteryAddTime, (_, seconds, _) => _limit += _limit > 0 ? Convert.ToSingle(seconds) : 0);
        events.AddHandler(EEventType.UI_Msg_LevelLimitTimePause, (_, isPaused, _) => _isPaused = isPaused is true);
        events.AddHandler(EEventType.UI_Msg_MovieMode, (_, isShown, _) => _isInMovie = isShown is true);
        events.AddHandler(EEventType.BossCollapseStart, (_, _, _) => CFightInfoSys.Instance.setBossIsCollapse());
        events.AddHandler(EEventType.UI_Msg_UpdateCreatureHP, NoteAlly);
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
        if (health < _health)
        {
            record.addHeroHurtedTime();
        }
        record.savePlayerHpRatio(_health = health);
        record.saveCostTime((int)(_used += Clock.Delta));
        if (_limit > 0 && _used >= _limit)
        {
            _isPaused = true;
            EventSys.Instance.AddEventNow(EEventType.LevelLimitOver);
        }
    }

    /// <summary>Some stars ask that those who fight beside the hero stay well.</summary>
    private static void NoteAlly(EEventType id, object? who, object? isAlive)
    {
        if (IsTimed && who is NPCActor { pointType: PointType.PT_NPC, attributeComponent: { creatureData: MonsterData ally, HPRatio: var health } })
        {
            CFightInfoSys.Instance.addNPCID(ally.m_ID, (int)(health * 100));
        }
    }
}
