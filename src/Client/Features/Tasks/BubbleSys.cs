namespace Client;

/// <summary>Talks between townspeople, a bubble a line.</summary>
[Pending]
public sealed class BubbleSys : TSingleton<BubbleSys>
{
    public int GetTalkId(SceneActor actor) => 0;

    public void AddTalk(SceneActor actor, int id) { }

    public void ShowTalk(int id, int line) { }

    public void OnBubbleClose(SceneActor actor) { }
}
