/*
 * Keeps the talks under way in a dictionary by talk id and moves each on as its bubbles close.
 * GetTalkId picks an id, AddTalk enters it, and only then does ShowTalk have any effect. From
 * there OnBubbleClose shows line after line until the talk ends and its starter is silenced for a
 * random time.
 */
namespace Client;

/// <summary>Talks between townspeople, a bubble a line. Whoever began one is silent for a while after it.</summary>
[RegisterSystem(typeof(BubbleSys), isInitNeed: false)]
public sealed class BubbleSys : TCoreSystem<BubbleSys>, IInitializeable, IResetable
{
    /// <summary>
    /// Keys into the constants table, not times themselves; Init reads the bounds from there.
    /// </summary>
    private const int LeastSilence = 900002, MostSilence = 900003;

    private readonly Dictionary<int, BubbleTalkItem> m_plotTalksDic = [];
    private float min, max;

    public void Init()
    {
        (min, max) = (ConstantsData.GetValue(LeastSilence), ConstantsData.GetValue(MostSilence));
        // Talks hold on to actors of the map being left, so they are dropped when another is
        // entered.
        EventSys.Instance.AddHandler(Event.BeginEnterMap, Reset);
    }

    public void Reset() => m_plotTalksDic.Clear();

    /// <summary>Any talk that a townsman can begin; -1 for none.</summary>
    public int GetTalkId(SceneActor? actor)
    {
        if (actor is not NPCActor { attributeComponent.sceneTableData: { } described })
        {
            return -1;
        }
        // A missing or empty list gives -1; otherwise each talk is equally likely.
        return described.m_sceneNPC?.bubbleParam is [_, ..] talks ? talks[Dice.Shared.Next(talks.Count)] : -1;
    }

    /// <summary>
    /// A talk already under way keeps its starter and its place, because TryAdd ignores a second
    /// entry with the same id.
    /// </summary>
    public void AddTalk(SceneActor actor, int id) => m_plotTalksDic.TryAdd(id, new(actor, null, id, 0));

    public void RemoveTalk(int id) => m_plotTalksDic.Remove(id);

    public void ShowTalk(int id, int index)
    {
        try
        {
            // The talk must be entered, the line must exist, and its speaker must be in the scene
            // with a bubble component. Otherwise nothing shows and the talk's state stays as it
            // was.
            if (m_plotTalksDic.TryGetValue(id, out var talk) && TableLoader.Instance.Find<ResPlot>(id)?.talk.ElementAtOrDefault(index) is { } line
                && SceneSys.Instance.propManager?.GetSceneTableData(line.From) is { } speaker && speaker.GetActorComponent<ActorBubbleComponent>() is { } mouth)
            {
                mouth.ShowBubble(speaker, new(line.Content));
                (talk.m_talkIndex, talk.m_CurActor) = (index, speaker);
            }
        }
        catch (Exception fault)
        {
            CNetSys.Instance.SendImportantLog(["BubbleSys.ShowTalk(int id, int index), " + fault]);
        }
    }

    /// <summary>The bubble over somebody is gone: the next one may speak.</summary>
    public void OnBubbleClose(SceneActor actor)
    {
        // Copied to an array because RemoveTalk changes the dictionary inside the loop.
        foreach (var talk in m_plotTalksDic.Values.Where(talk => talk.m_CurActor == actor).ToArray())
        {
            if (TableLoader.Instance.Find<ResPlot>(talk.m_talkId) is not { } plot)
            {
                continue;
            }
            // Whoever speaks to the player silences them.
            if (talk.m_talkIndex < plot.talk.Count - 1 && !NoInputAutoSys.IsTalking)
            {
                // Raised before the call, so the index moves on even if the line can't be shown.
                // With three lines it goes 0, 1, 2, and the close at 2 ends the talk.
                ShowTalk(talk.m_talkId, ++talk.m_talkIndex);
                continue;
            }
            RemoveTalk(talk.m_talkId);
            if (talk.m_actor.GetActorComponent<ActorBubbleComponent>() is { } starter)
            {
                starter.canTalk = false;
                // The starter may talk again only when this timer fires, after a time drawn
                // between the two bounds.
                TimerSys.Instance.AddTimerEventByLeftTime(() => starter.canTalk = true, Dice.Shared.Range(min, max));
            }
        }
    }
}
