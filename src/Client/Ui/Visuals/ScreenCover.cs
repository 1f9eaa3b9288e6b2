namespace Client;

/// <summary>Keeps a picture as high as the screen, or as wide where that is more, whatever the player does to the window.</summary>
public sealed class ScreenCover : Component
{
    private (int Width, int Height) _fitted;

    public void Fit()
    {
        if (TarvoWindowMgr.Instance is not { } windows || Node.Get<TextureView>() is not { Texture: { } picture } view)
        {
            return;
        }
        _fitted = (windows.GetScreenWidth(), windows.GetScreenHeight());
        var scale = Math.Max((float)_fitted.Width / picture.Width, (float)_fitted.Height / picture.Height);
        view.Size = new(picture.Width * scale, picture.Height * scale);
    }

    protected override void OnLateFrame()
    {
        if (TarvoWindowMgr.Instance is { } windows && _fitted != (windows.GetScreenWidth(), windows.GetScreenHeight()))
        {
            Fit();
        }
    }
}
