namespace Client;

/// <summary>Decides when an actor speaks in a bubble over its head, and what. The main screen draws it.</summary>
public sealed class ActorBubbleComponent : SceneActorComponent
{
    private const int LeastPause = 900002, MostPause = 900003, NearDeath = 900004, StartsTalks = 1;
    internal const float Earshot = 10;

    private ActorBubbleType m_actorType;
    private float m_npcBubbleTime;
    private bool willChat, needBubbleWhenDie;
    private List<int> chatTriggerTypes = [];

    public enum ActorBubbleType
    {
        None,
        FuBenMonster,
        RTMonster,
        NPC,
        Player,
    }

    public enum BubbleTriggerType
    {
        None,
        BubbleWhenBorn,
        BubbleWhenDying,
        BubbleAllTime,
    }

    public override UpdateType m_UpdateType => UpdateType.Normal;

    public override float m_LowFreqDeltaTime => 0.5f;

    /// <summary>It speaks again and again.</summary>
    public bool bubbleAllTime { get; set; }

    /// <summary>It may begin a talk with its neighbours.</summary>
    public bool canTalk { get; set; }

    public static string? GetNpcBubble(SceneActor actor) => AnyOf(NpcRowOf(actor)?.bubble);

    public static List<int> GetRTMonsterBubbleTriggers(SceneActor actor) => [.. FieldRowOf(actor)?.chat.Select(entry => entry.triggerType) ?? []];

    public void ShowBubble(SceneActor? actor, BubbleMsg? message)
    {
        if (actor is { m_IsActive: true } && message != null)
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_AddOrUpdateBubbleMsg, actor, message);
        }
    }

    public void RemoveBubble(SceneActor actor, bool canDestroy) => EventSys.Instance.AddEventNow(Event.UI_Msg_RemoveBubbleMsg, actor, canDestroy);

    public string? GetMonsterBubble(SceneActor actor, BubbleTriggerType trigger) => AnyOf((m_actorType switch
    {
        ActorBubbleType.RTMonster => FieldRowOf(actor)?.chat,
        ActorBubbleType.FuBenMonster when actor.attributeComponent.creatureData is MonsterData monster =>
            TableLoader.Instance.Find<ResMonster>(monster.m_ID)?.chat,
        _ => null,
    })?.FindLast(entry => entry.triggerType == (int)trigger)?.content);

    public bool CheckCanBubble(SceneActor actor) => m_actorType switch
    {
        ActorBubbleType.FuBenMonster => actor.gameObject != null && Has(BubbleTriggerType.BubbleWhenDying),
        ActorBubbleType.RTMonster => Has(BubbleTriggerType.BubbleWhenDying) || Has(BubbleTriggerType.BubbleAllTime),
        ActorBubbleType.NPC => actor.attributeComponent.sceneTableData != null,
        _ => false,
    };

    public override void InitData(object data1) =>
        (willChat, chatTriggerTypes) = data1 is CreateMonsterParam monster
            ? (monster.m_willChat, monster.m_RTObjectData == null ? monster.m_chatTriggerTypes : GetRTMonsterBubbleTriggers(GetOwner())) : (false, []);

    public override void OnActorInst(BaseSceneActor actor)
    {
        var owner = GetOwner();
        m_npcBubbleTime = Pause();
        m_actorType = FieldRowOf(owner) != null ? ActorBubbleType.RTMonster : willChat ? ActorBubbleType.FuBenMonster
            : NpcRowOf(owner) != null ? ActorBubbleType.NPC : ActorBubbleType.None;
        if (m_actorType == ActorBubbleType.RTMonster)
        {
            chatTriggerTypes = GetRTMonsterBubbleTriggers(owner);
        }
        bubbleAllTime = NpcRowOf(owner) != null || (m_actorType == ActorBubbleType.RTMonster && Has(BubbleTriggerType.BubbleAllTime));
        canTalk = NpcRowOf(owner)?.bubbleType == StartsTalks;
        needBubbleWhenDie = Has(BubbleTriggerType.BubbleWhenDying);
        if (Has(BubbleTriggerType.BubbleWhenBorn))
        {
            Say(GetMonsterBubble(owner, BubbleTriggerType.BubbleWhenBorn));
        }
    }

    public override void OnActorInSight(BaseSceneActor actor) => canTalk |= NpcRowOf(GetOwner())?.bubbleType == StartsTalks;

    public override void OnActorOutSight(BaseSceneActor actor) => RemoveBubble(GetOwner(), true);

    public override void Update(float deltaTime)
    {
        var owner = GetOwner();
        if (owner.m_IsHero || ActorManager.Instance.GetHeroActor() is not { } hero)
        {
            return;
        }
        // Others ask for it too, and in levels nobody else measures it.
        owner.RefreshDistSign(hero.viewComponent.position);
        if (m_actorType == ActorBubbleType.None)
        {
            return;
        }
        // Everyday lines rest while somebody speaks to the player.
        if (bubbleAllTime && (owner.m_DistHeroSq > Earshot * Earshot || !owner.m_IsActive || NoInputAutoSys.IsTalking))
        {
            RemoveBubble(owner, true);
            return;
        }
        if (!CheckCanBubble(owner))
        {
            return;
        }
        if (bubbleAllTime && (m_npcBubbleTime -= deltaTime) <= 0)
        {
            m_npcBubbleTime = Pause();
            Chatter(owner);
        }
        if (m_actorType == ActorBubbleType.NPC)
        {
            return;
        }
        if (needBubbleWhenDie && owner.attributeComponent.HPRatio <= ConstantsData.GetValue(NearDeath))
        {
            needBubbleWhenDie = false;
            Say(GetMonsterBubble(owner, BubbleTriggerType.BubbleWhenDying));
        }
        if (owner.StateType == ActorStateType.Dead || !owner.m_IsActive)
        {
            RemoveBubble(owner, true);
        }
    }

    private static float Pause() => Dice.Shared.Range(ConstantsData.GetValue(LeastPause), ConstantsData.GetValue(MostPause));

    private static string? AnyOf(List<string>? lines) => lines is [_, ..] ? lines[Dice.Shared.Next(lines.Count)] : null;

    private static ResNPC? NpcRowOf(SceneActor actor) => actor is NPCActor ? actor.attributeComponent.sceneTableData?.m_sceneNPC : null;

    private static ResRTMonster? FieldRowOf(SceneActor actor) => actor.attributeComponent.m_createMonsterData?.m_RTObjectData?.m_tableData;

    private bool Has(BubbleTriggerType trigger) => chatTriggerTypes.Contains((int)trigger);

    private void Chatter(SceneActor owner)
    {
        var isPerson = m_actorType == ActorBubbleType.NPC;
        Say(isPerson ? GetNpcBubble(owner) : GetMonsterBubble(owner, BubbleTriggerType.BubbleAllTime));
        if (isPerson && canTalk && BubbleSys.Instance.GetTalkId(owner) is var talk and >= 1)
        {
            BubbleSys.Instance.AddTalk(owner, talk);
            BubbleSys.Instance.ShowTalk(talk, 0);
            canTalk = false;
        }
    }

    private void Say(string? line) => ShowBubble(GetOwner(), line == null ? null : new(line));
}
