namespace Client;

/// <summary>Plays a sheet of frames on the material of its node, with a rest after each row.</summary>
public sealed class SpriteAnimator : Component
{
    /// <summary>Frames a second.</summary>
    public float scrollSpeed;
    public int countX = 1;
    public int countY = 1;

    /// <summary>Seconds of rest.</summary>
    public int invertalTime;

    private double _restsUntil;

    protected override void OnStart() => Show(default);

    protected override void OnFrame()
    {
        if (Clock.Time < _restsUntil)
        {
            return;
        }
        var frame = (int)Math.Ceiling(Clock.Time * scrollSpeed);
        Show(new((float)frame / countX, -(float)(frame - (frame % countX)) / countY / countX));
        if ((frame + 1) % countX == 0)
        {
            _restsUntil = Clock.Time + invertalTime;
        }
    }

    private void Show(Vector2 offset) => Node.Get<Renderer>()?.Material?.SetTexturePlace("_MainTex", offset, new(1f / countX, 1f / countY));
}
