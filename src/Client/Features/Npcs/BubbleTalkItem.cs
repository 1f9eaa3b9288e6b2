namespace Client;

/// <summary>A talk in bubbles that is under way.</summary>
public sealed class BubbleTalkItem(SceneActor actor, SceneActor? curActor, int talkId, int talkIndex)
{
    /// <summary>Who began it.</summary>
    public SceneActor m_actor { get; } = actor;

    /// <summary>Whose line shows.</summary>
    public SceneActor? m_CurActor { get; set; } = curActor;

    public int m_talkId { get; } = talkId;

    public int m_talkIndex { get; set; } = talkIndex;
}
