namespace Client;

/// <summary>Keeps the scene's list of living bosses, and the bar of one of them.</summary>
public class ActorBossComponent : ActorNPCComponent
{
    private const int WildBoss = 1, FallenStar = 3;

    private static List<SceneActor> Bosses => SceneSys.Instance.m_CurrentBossList;

    private bool IsFoe => GetOwner().pointType != PointType.PT_Table_NPC;

    private bool IsAlive => GetOwner().StateType != ActorStateType.Dead;

    public override void Initialize() { }

    public override void InitData(object data1)
    {
        if (data1 is CreateMonsterParam)
        {
            EventSys.Instance.AddEvent(Event.OnCreateMonster, GetOwner());
            if (Bosses.Count > 0 && IsFoe)
            {
                ShowBar(true, GetOwner());
            }
        }
    }

    public override void OnActorInst(BaseSceneActor actor)
    {
        if (IsAlive)
        {
            if (IsFoe && !Bosses.Contains(GetOwner()))
            {
                Bosses.Add(GetOwner());
            }
            AddBirthBuffs();
        }
    }

    public override void OnActorUnInst(BaseSceneActor actor)
    {
        Bosses.Remove(GetOwner());
        ShowBar(Bosses.Count > 0, Bosses.FirstOrDefault(GetOwner()));
        SendActorComponentEvent(default(EndCollapseEvent));
        SendActorComponentEvent(new ActorRemoveBuffEvent(ActorRemoveBuffEvent.ClearAllBuffFlag));
    }

    public override void OnActorInSight(BaseSceneActor actor)
    {
        if (IsFoe && IsAlive)
        {
            ShowBar(true, GetOwner());
            KeepDistance();
        }
    }

    public override void OnActorOutSight(BaseSceneActor actor)
    {
        if (Bosses.Count > 0 || IsAlive)
        {
            ShowBar(Bosses.Count > 0, Bosses.FirstOrDefault());
        }
        if (IsFoe && IsAlive)
        {
            KeepDistance();
        }
    }

    public override void UpdateHurt()
    {
        var data = GetOwner().attributeComponent.creatureData;
        EventSys.Instance.AddEventNow(Event.UI_Msg_UpdateBossHP, (float)data.m_currentHP / data.m_maxHP, GetOwner());
        EventSys.Instance.AddEventNow(Event.UI_Msg_UpdateCreatureHP, GetOwner(), data.m_currentHP > 0);
    }

    public override void HandleDeath()
    {
        base.HandleDeath();
        var owner = GetOwner();
        Surroundings.Scene.Fog = true;
        EventSys.Instance.AddEvent(Event.SceneBossDeath, owner);
        if (MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_GuoGuanZhanJiang && owner.attributeComponent.camp == CampType.RedCamp)
        {
            EventSys.Instance.AddEvent(Event.AddGuoGuanScore, (int)ConstantsData.GetValue(EnumConstants.GuoGuan_BossScore));
        }
        Bosses.Remove(owner);
        if (Bosses.Count == 0)
        {
            ShowBar(false, owner);
        }
        KeepDistance();
        SendActorComponentEvent(default(EndCollapseEvent));
        if (owner.attributeComponent.m_createMonsterData?.m_WildBossType is (WildBoss or FallenStar) and var type)
        {
            var (topic, deed) = type == WildBoss ? ("野外首领", "击杀野外首领") : ("将星降临", "击杀将星");
            DataEyeSys.Instance.SendCustomEvent(deed);
            DataEyeSys.Instance.SendTarvoEventData(topic, deed);
        }
    }

    /// <summary>The camera steps back while there is a boss to be seen, and less far while others fight on.</summary>
    internal static void KeepDistance() => EventSys.Instance.AddEventNow(
        Event.SetDefaultCameraDistance,
        Bosses.Exists(static boss => boss.mIsInSight) ? DefaultCameraDistance.Boss
            : ActorManager.Instance.GetHeroActor()?.GetActorComponent<ActorDealForHeroComponent>()?.ArrowTarget != null ? DefaultCameraDistance.Fight
            : DefaultCameraDistance.Normal);

    private static void ShowBar(bool isShown, SceneActor? boss) => EventSys.Instance.AddEvent(Event.UI_Msg_ShowBossHP, isShown, boss);
}
