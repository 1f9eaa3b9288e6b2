/*
 * Checks two parts of hero creation without a server: the verdict on names, and how the camera of
 * the creation scene moves. The camera is driven through events and the wheel on a rig built here,
 * with one idle clip and one show clip. Input and events are shared with other tests, so the
 * pointer is set first and the handler removed at the end.
 */
namespace Client.Tests;

public sealed class NewHeroTests(ClientFixture client)
{
    /// <summary>
    /// Twelve Latin letters or six Chinese characters still pass with 0, so a Chinese one counts
    /// double. One more gives 2, a space or a forbidden word gives 1, and length is judged first:
    /// the long name with spaces gets 2.
    /// </summary>
    [Theory]
    [InlineData("Liang", 0)]
    [InlineData("TwelveLetter", 0)]
    [InlineData("ThirteenLette", 2)]
    [InlineData("诸葛孔明卧龙", 0)]
    [InlineData("诸葛孔明卧龙生", 2)]
    [InlineData("Two words", 1)]
    [InlineData("Far too many words", 2)]
    [InlineData("xadminx", 1)]
    public void Names_are_judged(string name, int verdict)
    {
        client.StartAllSystems();
        Assert.Equal(verdict, AuthCharacter.CheckChrName(name));
    }

    [Fact]
    public void Camera_comes_nearer_only_between_shows()
    {
        var rig = new Node("rig");
        var eye = rig.Add<Animator>();
        eye.Controller = new("moves",
        [
            new(NewRoleCamera.IdleState, new ClipBuilder(NewRoleCamera.IdleState, 1, true).Build()), new("show", new ClipBuilder("show", 1).Build()),
        ]);
        var ended = 0;
        Action onEnd = () => ended++;
        EventSys.Instance.AddHandler(Event.NewRole_CameraAnimationFinish, onEnd);
        rig.Add<NewRoleCamera>();
        client.Frames(1);
        // Another test may have left it over a list, which would take the wheel.
        RawInput.Current.Pointer = new(-100, -100);
        RawInput.Current.Wheel = 1;
        client.Frames(1);
        RawInput.Current.BeginFrame();
        // The way is a share of 1.17: the wheel adds 0.2 of it (0.234), the push of 0.3 adds 0.351
        // to make 0.585, and the push of 9 stops at the full 1.17.
        Assert.Equal(-0.234f, rig.LocalPosition.Z, 3);
        Push(0.3f);
        Assert.Equal(-0.585f, rig.LocalPosition.Z, 3);
        Push(9);
        Assert.Equal(-1.17f, rig.LocalPosition.Z, 3);

        EventSys.Instance.AddEventNow(Event.CameraPlayAnimation, "show", 0.9f);
        // A show puts the camera back to 0 at once, and pushes are ignored until the show has
        // ended.
        Assert.Equal(0, rig.LocalPosition.Z);
        client.Frames(10);
        Push(0.5f);
        Assert.Equal((0f, 0), (rig.LocalPosition.Z, ended));
        client.Frames(60);
        Push(0.5f);
        Assert.Equal(1, ended);
        Assert.Equal(-0.585f, rig.LocalPosition.Z, 3);
        rig.DestroyNow();
        EventSys.Instance.RemoveHandleByEventType(Event.NewRole_CameraAnimationFinish, onEnd);

        static void Push(float way) => EventSys.Instance.AddEventNow(Event.PushOrPullCamera, way);
    }
}
