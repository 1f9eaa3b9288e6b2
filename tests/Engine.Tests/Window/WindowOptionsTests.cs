namespace EngineTests;

public sealed class WindowOptionsTests
{
    [Theory]
    [InlineData(1920, 1080, 1, 1280, 720)]
    [InlineData(3840, 2160, 2, 2560, 1440)]
    // Here it leaves room for its frame and the desktop's bar.
    [InlineData(1920, 1080, 1.5, 1600, 900)]
    [InlineData(1366, 768, 1, 1138, 640)]
    // No desktop stands around a screen of its own size, and none can be asked where its size is unknown.
    [InlineData(1280, 720, 1, 1280, 720)]
    [InlineData(0, 0, 1.5, 1920, 1080)]
    public void Window_grows_with_the_display_as_far_as_all_of_it_is_seen(int width, int height, float density, int shownWidth, int shownHeight) =>
        Assert.Equal(new Vector2(shownWidth, shownHeight), new WindowOptions().SizeOn(new(width, height), density));
}
