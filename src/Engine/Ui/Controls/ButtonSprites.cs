namespace Engine;

/// <summary>Shows another sprite while its node is pressed.</summary>
public sealed class ButtonSprites : Component, IPointerTarget
{
    /// <summary>The sprite that changes; none for the one on the node or below it.</summary>
    public Sprite? Sprite;

    /// <summary>"" for what the sprite shows when it is pressed.</summary>
    public string Normal = "";

    public string Pressed = "";

    private string _before = "";

    public void OnPress(bool down)
    {
        if (Pressed.Length == 0 || (Sprite ??= Node.GetBelow<Sprite>(true)) is not { } sprite)
        {
            return;
        }
        if (down)
        {
            _before = Normal.Length > 0 ? Normal : sprite.SpriteName;
            sprite.SpriteName = Pressed;
        }
        else if (_before.Length > 0)
        {
            sprite.SpriteName = _before;
            _before = "";
        }
    }

    protected override void OnDisabled() => OnPress(false);
}
