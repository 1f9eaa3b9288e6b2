/*
 * Shows the hero's head, level and badge when the window opens, and reacts to each health event of
 * a creature. OnHealth leads to AddCreatureHp, which jolts the boss's bar and, with the other head
 * system off, lets ShowBar create or refresh a bar in m_HPList. PlaceBars then moves those bars in
 * each frame while the window is open and destroys the ones whose time or place is gone.
 */
namespace Client;

/// <summary>
/// The hero's portrait, level and badge, and the jolt of the boss's bar at each hit. With <see cref="HeadObjectSys.m_OpenSystem"/> off it also
/// hangs bars over those who are hit.
/// </summary>
public sealed class PlayHeadModule : ModuleRoot
{
    private const string m_monsterHPPrefabName = "monsterHP";
    private const float SecondsShown = 2;

    /// <summary>
    /// Keyed by the object itself, whatever equality an actor may define; the time is that of the
    /// last health event and is renewed by ShowBar.
    /// </summary>
    private readonly Dictionary<SceneActor, (Node m_trans, float m_lastAttackedTime)> m_HPList = new(ReferenceEqualityComparer.Instance);
    private readonly List<SceneActor> _gone = [];

    public override Node? GetTrans(string name) => windowRoot?.GetTrans(name);

    public void AddCreatureHp(SceneActor? creature, bool isAddOrRemove)
    {
        if (creature == null)
        {
            return;
        }
        var isBoss = QualityOf(creature) >= Constants.BOSS_MIN_QUALITY;
        // With the system on, a boss needs an ActorBossComponent to be jolted and isAddOrRemove
        // plays no part; with it off, the flag decides both the bar and the jolt.
        if (HeadObjectSys.Instance.m_OpenSystem)
        {
            isBoss &= creature.GetActorComponent<ActorBossComponent>() != null;
        }
        else
        {
            ShowBar(creature, isAddOrRemove);
            isBoss &= isAddOrRemove;
        }
        if (isBoss)
        {
            SetBossAttackedEffect();
        }
    }

    public void SetBossAttackedEffect()
    {
        if (IsWindowActive() && GetTrans("BossHPanimationRoot")?.Get<TweenPosition>() is { } jolt)
        {
            var (sin, cos) = MathF.SinCos(Dice.Shared.Range(0, MathF.Tau));
            // The square root spreads the targets evenly over a disc of radius 20 instead of
            // crowding them at its centre: a fraction of 0.25 gives a radius of 10, which encloses
            // a quarter of the area.
            jolt.To = new Vector3(cos, sin, 0) * 20 * MathF.Sqrt(Dice.Shared.Fraction);
            jolt.Restart();
            TimerSys.Instance.AddTimerEventByLeftTime(DelayStopShake, 0.1f);
        }
    }

    public void DelayStopShake()
    {
        // The timer may fire after the module is destroyed, hence the check. Switching the tween
        // off leaves the bar wherever it was, so it is put back to zero.
        if (!IsDestroyed && GetTrans("BossHPanimationRoot") is { } bar)
        {
            bar.Get<TweenPosition>()!.Enabled = false;
            bar.LocalPosition = default;
        }
    }

    protected override void CreateModule()
    {
        EventSys.Instance.AddHandler(Event.UI_Msg_UpdateCreatureHP, OnHealth);
        EventSys.Instance.AddHandler(Event.UI_Msg_RefreshHeadIcon, ShowHead);
    }

    protected override void InitModule(bool isOpen, int state)
    {
        if (!isOpen)
        {
            windowRoot!.UnRegisterUpdate(PlaceBars);
            return;
        }
        windowRoot!.RegisterUpdate(PlaceBars);
        ShowHead();
        SetLabel(GetTrans("lv_label"), CAccMgr.Instance.Level);
        var (badge, rank) = (GetTrans("VIPRoot"), VipSys.Instance.GetVipLv());
        SetVipTrans(badge, rank);
        badge?.Get<Sprite>()?.Width = rank > 0 ? 124 : 90;
    }

    private static int QualityOf(SceneActor creature) =>
        creature is NPCActor && creature.attributeComponent.creatureData is MonsterData data ? data.m_quality : 0;

    /// <summary>
    /// The switch binds tighter than the plus, so it yields just the ending: an NPC of quality 4
    /// gets "monsterHP2", one of quality 5 "monsterHP3".
    /// </summary>
    private static string TemplateOf(SceneActor creature) => creature switch
    {
        NPCActor => m_monsterHPPrefabName + QualityOf(creature) switch { <= 2 => "1", <= 4 => "2", _ => "3" },
        PlayerActor => SceneSys.Instance.CheckIsFriend(creature) ? "friendHP" : "playerEnemyHP",
        _ => m_monsterHPPrefabName + creature.attributeComponent.AIType switch
        {
            AIAgentType.NPCAIAgent => "_meiren",
            AIAgentType.PlayerMonsterAIAgent => "1",
            AIAgentType.RTPlayerAIAgent => "_rtpvp",
            _ => "",
        },
    };

    private void ShowBar(SceneActor creature, bool isShown)
    {
        var (name, bar) = (TemplateOf(creature), (Node?)m_HPList.GetValueOrDefault(creature).m_trans);
        // The node's name tells which template a bar was made from, so bars must not be renamed.
        // When the template changes, as when a player becomes a friend, the old bar goes and a new
        // one is made.
        if (bar != null && (!isShown || bar.Name != name))
        {
            RemoveBar(creature);
            bar = null;
        }
        var isNew = bar == null;
        bar ??= isShown ? TarvoUITools.MakeChild(GetTrans("monsterHPList")!, RessType.RT_FightUIItem, name) : null;
        if (bar == null)
        {
            return;
        }
        // Done for new bars alone, or the parts would sink by another 20 at each hit.
        if (isNew && creature is not NPCActor && creature.attributeComponent.AIType == AIAgentType.FriendAIAgent)
        {
            foreach (var part in bar.Children)
            {
                part.LocalPosition -= new Vector3(0, 20, 0);
            }
        }
        m_HPList[creature] = (bar, GameRoot.m_gameTime);
        SetSlider(bar, creature.attributeComponent.HPRatio);
    }

    private void RemoveBar(SceneActor creature)
    {
        if (m_HPList.Remove(creature, out var bar))
        {
            bar.m_trans.Destroy();
        }
    }

    private void PlaceBars()
    {
        foreach (var (creature, (bar, lastHit)) in m_HPList)
        {
            // False from SetPosition ends the bar. Removal waits in _gone, so that the dictionary
            // isn't changed while it is walked.
            if (!BaseUITools.SetPosition(bar, creature, lastHit, SecondsShown, BaseUITools.HeadIconType.HP))
            {
                _gone.Add(creature);
            }
        }
        foreach (var creature in _gone)
        {
            RemoveBar(creature);
        }
        // Names left here would cost these creatures their new bars in a later frame.
        _gone.Clear();
    }

    private void ShowHead()
    {
        if (GetHeadByAvatar(-1, false) is { Length: > 0 } head)
        {
            LoadUISprite(GetTrans("heroIocn"), head);
        }
    }

    private void OnHealth(SceneActor creature, bool isAlive) => AddCreatureHp(creature, isAlive);
}
