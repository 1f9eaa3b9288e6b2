namespace Client.Tests;

public sealed class RedPointTests(ClientFixture client) : TownTests(client)
{
    private const int Graph = 77;

    [Theory]
    [InlineData("+x", "root a x")]
    [InlineData("+both", "root a b both")]
    [InlineData("+x +both -both", "root a x")]
    [InlineData("+x +a -x", "")]
    [InlineData("+x +both !both", "root a x")]
    [InlineData("+x -a", "root a x")]
    public void Red_rises_and_clear_follows_the_last_red_child(string pushes, string red)
    {
        Enter("new");
        var points = RedPointSys.Instance;
        points.RegisterRedPoint(Graph, "root", null, isInitialNode: true);
        foreach (var (node, parent) in ((string, string)[])[("a", "root"), ("b", "root"), ("x", "a"), ("both", "a"), ("both", "b")])
        {
            points.RegisterRedPoint(Graph, node, parent);
        }
        Node dot = new("dot");
        points.BindGraphNodeTrans(Graph, "root", dot, true, null);
        foreach (var push in pushes.Split(' '))
        {
            if (push[0] == '!')
            {
                points.UnRegisterRedPoint(Graph, push[1..]);
            }
            else
            {
                points.RefreshRedPoint(Graph, push[1..], push[0] == '+');
            }
        }
        Assert.Equal(red, string.Join(' ', ((string[])["root", "a", "b", "x", "both"]).Where(node => points.CheckRedPoint(Graph, node))));
        Assert.Equal(red.Length > 0, dot.OwnActive);
        dot.DestroyNow();
    }

    [Fact]
    public void Dots_follow_the_goods_at_each_sign_in()
    {
        static bool IsRed(string dot) => RedPointSys.Instance.CheckRedPoint(RedPointSys.MainGraph, dot);
        Enter("adept");
        Until(() => IsRed("touxian"));
        SignOut();
        EnterAgain("adept");
        Until(() => IsInTown);
        Until(() => IsRed("touxian"), 5);

        // Five challenges on the ladder are left: the calendar says so, whatever else it has to tell.
        Gm("ladder 5");
        ArenaSys.Instance.RequestArenaData(null);
        Until(() => IsRed("daily_leitai") && IsRed("daily"), 5);
    }

    /// <summary>A dot that is only told its colour is right until something else changes it.</summary>
    [Fact]
    public void Each_red_dot_knows_by_itself_why_it_is_red()
    {
        var points = RedPointSys.Instance;
        bool IsRed(string name) => points.CheckRedPoint(RedPointSys.MainGraph, name);
        Enter("veteran");
        _client.Frames(600);
        string[] red = [.. TableLoader.Instance.All<ResPrimaryIcon>().SelectMany(icon => icon.child.Select(child => child.RPName).Prepend(icon.btnName))
            .Concat(TableLoader.Instance.All<ResRedPoint>().Select(row => row.NodeName)).Distinct().Where(IsRed)];
        Assert.Contains("vip", red);

        // The last of them are the leaves.
        Array.ForEach([.. red, .. red], name => points.RefreshRedPoint(RedPointSys.MainGraph, name, false));
        Assert.DoesNotContain("vip", red.Where(IsRed));
        Until(() => IsRed("vip"));
        Assert.Equal([], red.Where(name => !IsRed(name)));
    }

    [Fact]
    public void An_entry_of_the_menu_leads_to_the_menu_button_and_nothing_is_left_for_the_next_hero()
    {
        Enter("adept");
        bool IsMenuRed() => TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.primary_ui_window)!.GetTrans("allFunction", "redPoint")!.OwnActive;
        RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, "xiangqing", true);
        Assert.True(IsMenuRed());
        SignOut();
        Assert.False(RedPointSys.Instance.CheckRedPoint(RedPointSys.MainGraph, "xiangqing"));

        // What is still locked lights nothing above it.
        Enter("new");
        RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, "xiangqing", true);
        Assert.False(IsMenuRed());
        Gm("level 2");
        Until(IsMenuRed);
    }
}
