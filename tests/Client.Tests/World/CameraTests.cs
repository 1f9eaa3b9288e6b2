namespace Client.Tests;

public sealed class CameraTests : IDisposable
{
    private readonly ClientFixture _client;
    private readonly Node _hero = new("hero");
    private readonly Camera _follower;
    private readonly Camera _moving;
    private readonly List<object> _told = [];

    public CameraTests(ClientFixture client)
    {
        _client = client;
        _follower = new Node("Main Camera") { Tag = "MainCamera", LocalPosition = new(0, 5, -5) }.Add<Camera>();
        FollowCamera.m_Camera = _follower;
        Node rig = new("yunjing", _hero);
        _moving = new Node("camera", rig).Add<Camera>();
        rig.Add<Animator>().Controller = new("moves",
        [
            new("idle", new ClipBuilder("idle", 1, loop: true).Build()),
            .. new[] { "shot", "wushuang3" }.Select(name => new AnimationState(name, new ClipBuilder(name, 1).Position("camera", 0, new(0, 1, 5)).Build())),
        ]);
        rig.Add<MoveCameraEvent>().Init(_hero);
        EventSys.Instance.AddHandler(Event.MoveCameraState, Note);
        EventSys.Instance.AddHandler(Event.MoveCameraEnd, Note);
    }

    public void Dispose()
    {
        _hero.DestroyNow();
        _follower.Node.DestroyNow();
        FollowCamera.m_Camera = null;
        // What is still to be told must not reach the next test.
        _client.Frames();
        EventSys.Instance.RemoveHander(this);
    }

    [Fact]
    public void Scripted_move_takes_the_picture_and_glides_back()
    {
        Play("shot", new MoveCameraEvent.CameraMoveParams(needSmooth: true, resetOnEnd: true));
        _client.Frames(55);
        Assert.Equal((_moving, false), (BaseUI.GetMainCamera(), _follower.Enabled));
        Assert.Equal(new Vector3(0, 1, 5), _moving.Node.LocalPosition);
        _client.Frames(25);
        Assert.InRange(Vector3.Distance(_moving.Node.Position, _follower.Node.Position), 0.5f, 8);
        _client.Until(() => _told.Count == 3);
        Assert.Equal([false, true, "shot"], _told);
        Assert.Equal(_follower, BaseUI.GetMainCamera());
    }

    [Fact]
    public void Flight_of_skill_stays_until_something_else_begins()
    {
        var isOver = false;
        Play("wushuang3", new MoveCameraEvent.CameraMoveParams(false, resetOnEnd: false));
        MoveCameraEvent.m_callBack = () => isOver = true;
        _client.Frames(10);
        Play("shot", false);
        Assert.True(isOver);

        Play("wushuang3", new MoveCameraEvent.CameraMoveParams(false, resetOnEnd: false));
        _client.Frames(90);
        Assert.Equal("wushuang3", _told[^1]);
        Assert.Equal(_moving, BaseUI.GetMainCamera());
        EventSys.Instance.AddEventNow(Event.CameraReset);
        Assert.Equal(_follower, BaseUI.GetMainCamera());
    }

    [Fact]
    public void Hero_who_goes_in_the_middle_of_a_move_leaves_the_player_a_picture()
    {
        Play("shot", false);
        _hero.DestroyNow();
        Assert.Equal(_follower, BaseUI.GetMainCamera());
    }

    private static void Play(string move, object end) => EventSys.Instance.AddEventNow(Event.MoveCamera, move, end);

    private void Note(bool isMoving) => _told.Add(isMoving);

    private void Note(string move) => _told.Add(move);
}
