namespace Client;

/// <summary>Marks its owner's team while they stand near. A player under several flags shows one mark.</summary>
public sealed class WarFlagAIAgent : MonsterAIAgent
{
    public static readonly AITree<WarFlagAIAgent> Tree = new(1)
    {
        { 1, null, null, (a => a.GetTeamShareTargetCount() >= 1, 2) },
        { 2, null, a => a.AddTeamShareEffect(), (a => a.GetTeamShareTargetCount() == 0, 1) },
    };

    private const string MarkKey = "jingyanbuff";

    private readonly List<SceneActor> targets = [];
    private readonly List<long> shareEffectList = [];
    private float m_effectiveRange;
    private bool _isStopped;

    public override void AgentInit() => m_effectiveRange = ConstantsData.GetValue(908203);

    public override bool CanBehavior() => true;

    public override void OnStopAI()
    {
        _isStopped = true;
        targets.Clear();
        AddTeamShareEffect();
    }

    public int GetTeamShareTargetCount()
    {
        if (_isStopped || m_actor.attributeComponent.m_createMonsterData?.m_OwnerInfo is not { } owner)
        {
            return 0;
        }
        targets.Clear();
        SceneSys.Instance.GetAllPlayerActor(targets);
        targets.RemoveAll(player => owner.team_id < 1
            ? owner.rid >= 1 && player.m_SerialID != owner.rid
            : player.attributeComponent.scenePlayerData?.m_team_id != owner.team_id);
        return targets.Count;
    }

    public void AddTeamShareEffect()
    {
        for (var i = shareEffectList.Count - 1; i >= 0; i--)
        {
            if (ActorManager.Instance.GetActorByID(shareEffectList[i]) is SceneActor player && !(targets.Contains(player) && Covers(player)))
            {
                shareEffectList.RemoveAt(i);
                if (--player.viewComponent.warFlagNum == 0)
                {
                    player.SendActorComponentEvent(new RemoveFxEvent(MarkKey));
                    Tell(player, Event.UI_Msg_LeaveWarFlagRange);
                }
            }
        }
        foreach (var player in targets)
        {
            if (Covers(player) && !shareEffectList.Contains(player.m_SerialID))
            {
                shareEffectList.Add(player.m_SerialID);
                if (++player.viewComponent.warFlagNum <= 1)
                {
                    player.SendActorComponentEvent(new AddFxEvent
                    {
                        fxName = "fx_buff_jingyan",
                        keyWord = MarkKey,
                        lifeTime = -1,
                        isControl = true,
                        isFollow = true
                    });
                    Tell(player, Event.UI_Msg_EnterWarFlagRange);
                }
            }
        }
    }

    private static void Tell(SceneActor player, Event what)
    {
        if (player.m_IsHero)
        {
            EventSys.Instance.AddEventNow(what);
        }
    }

    private bool Covers(SceneActor player) => m_viewComponent.GetDistanceToView(player.viewComponent, 0) <= m_effectiveRange;
}
