namespace Client;

/// <summary>The bubbles that show: one an actor, only so many, and each for some seconds. Their nodes are reused.</summary>
internal sealed class BubbleSet(RessType kind, string template)
{
    private const int Seconds = 900001, Limit = 900005;
    private const float timespan1 = 1;

    private readonly Stack<Node> _free = [];
    private float countDownTime1;

    public List<ActorBubbleField> Live { get; } = [];

    /// <summary>The second parameter of the events that ask for a bubble.</summary>
    public static BubbleMsg? LineOf(object? param) => param is string text ? new(text) : param as BubbleMsg;

    /// <summary>The actor's bubble with its time begun anew; null if the others leave no room for it.</summary>
    public ActorBubbleField? Show(SceneActor actor, Node root, float? secondsIfNew = null)
    {
        var seconds = ConstantsData.GetValue(Seconds);
        if (Of(actor) is not { } bubble)
        {
            if ((_free.TryPop(out var node) && !node.IsDestroyed ? node : TarvoUITools.MakeChild(root, kind, template)) is not { } made)
            {
                return null;
            }
            made.Name = "actorBubble_" + actor.attributeComponent.creatureData.m_name;
            Live.Add(bubble = new(actor, made));
            seconds = secondsIfNew ?? seconds;
        }
        bubble.m_disappearTime = seconds;
        bubble.m_bubbleTrans.SetActive(true);
        BaseUI.PlayTweensInChildren(bubble.m_bubbleTrans, true);
        if (Live.Count > (int)ConstantsData.GetValue(Limit))
        {
            LimitBubbles();
        }
        return Of(actor);
    }

    /// <param name="actor">Who falls silent.</param>
    /// <param name="goesOn">A talk that he is in goes on to its next line.</param>
    public void Remove(SceneActor? actor, bool goesOn = true)
    {
        if (Of(actor) is not { } bubble)
        {
            return;
        }
        Live.Remove(bubble);
        if (!bubble.m_bubbleTrans.IsDestroyed)
        {
            bubble.m_bubbleTrans.Name = "recycled_actorBubble";
            bubble.m_bubbleTrans.SetActive(false);
            _free.Push(bubble.m_bubbleTrans);
        }
        if (goesOn && actor!.GetActorComponent<ActorBubbleComponent>() != null)
        {
            BubbleSys.Instance.OnBubbleClose(actor);
        }
    }

    public void Clear()
    {
        while (Live is [.., var last])
        {
            Remove(last.m_SceneActor, false);
        }
    }

    /// <summary>In each frame; counts by whole seconds.</summary>
    public void Age()
    {
        if ((countDownTime1 += Clock.Delta) < timespan1)
        {
            return;
        }
        countDownTime1 = 0;
        // A bubble that closes may open the next one.
        foreach (var bubble in Live.ToArray())
        {
            if ((bubble.m_disappearTime -= timespan1) <= 0)
            {
                Remove(bubble.m_SceneActor);
            }
        }
    }

    /// <summary>The one that would go first goes now; of equals the latest.</summary>
    private void LimitBubbles() => Remove(Enumerable.Reverse(Live).MinBy(other => other.m_disappearTime)!.m_SceneActor);

    private ActorBubbleField? Of(SceneActor? actor)
    {
        foreach (var bubble in Live)
        {
            if (bubble.m_SceneActor == actor)
            {
                return bubble;
            }
        }
        return null;
    }
}
