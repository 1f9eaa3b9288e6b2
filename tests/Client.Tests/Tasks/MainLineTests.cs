using Protocol;
using Task = tarvo_resource.Task;

namespace Client.Tests;

public sealed class MainLineTests(ClientFixture client) : TaskPlayer(client)
{
    private static Task[] Line => Array.FindAll(TableLoader.Instance.All<Task>(), task => task.type == TaskKind.Main);

    private static bool IsHandedIn(Task task) => Tasks.GetTaskHistoryCommitTimes(task.ID) > 0;

    /// <summary>Each task of the first chapter is interrupted as it begins, and again as its hand-in is on the way.</summary>
    [Fact]
    public void The_story_goes_on_after_a_cut_or_a_restart_and_pays_once()
    {
        Enter("new");
        var chapter = Line[..7];
        foreach (var (i, task) in chapter.Index())
        {
            Interrupt(i);
            Play(() => task.ID, () => Tasks.CheckIDComplete(task.ID) || IsHandedIn(task));
            Interrupt(i + 1);
            Play(() => task.ID, () => IsHandedIn(task));
        }
        SignOut();
        EnterAgain("new");
        Until(() => IsInTown && Tasks.m_data != null);
        Assert.All(chapter, task => Assert.Equal(1, Tasks.GetTaskHistoryCommitTimes(task.ID)));
        Assert.Equal(1, Tasks.GetItemNumInPack(TaskSys.XIAOFEIXIE_ID) / 3);
    }

    private void Interrupt(int how)
    {
        if (how % 3 != 0)
        {
            _world.LogicPlug.Pull();
            _client.Frames(100, 0.05);
            return;
        }
        SignOut();
        _world.Restart();
        EnterAgain("new");
        Until(() => IsInTown && Tasks.m_data != null);
    }
}
