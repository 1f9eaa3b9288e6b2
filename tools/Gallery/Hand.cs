/*
 * Plays input into the running game for a case's Play. Each action sets the state of
 * RawInput.Current and then calls Wait, which ticks the game loop so that the game sees that state
 * before the next one replaces it.
 */
namespace Gallery;

/// <summary>Does with mouse and keyboard what a player would. Places are those of the case.</summary>
public sealed class Hand(Camera camera, Node room)
{
    private readonly RawInput _input = RawInput.Current;

    public void Move(float x, float y)
    {
        // From the room's units to the world, then through the camera to the pixels that the
        // pointer counts in.
        var pixel = camera.WorldToScreen(room.ToWorldExact(new(x, y, 0)));
        _input.Pointer = new(pixel.X, pixel.Y);
        Wait();
    }

    public void Press(float x, float y)
    {
        Move(x, y);
        _input.Set(MouseButton.Left, true);
        // Without frames between press and release the game would never see the button down.
        Wait();
    }

    public void Release()
    {
        _input.Set(MouseButton.Left, false);
        Wait();
    }

    public void Click(float x, float y)
    {
        Press(x, y);
        Release();
    }

    public void Scroll(float turns)
    {
        _input.Wheel = turns;
        Wait();
    }

    public void Type(string text)
    {
        _input.Type(text);
        Wait();
    }

    public void Type(Key key)
    {
        _input.Set(key, true);
        Wait();
        _input.Set(key, false);
        Wait();
    }

    /// <summary>
    /// The default of 0.02 runs two frames: 0.02, then 0.0033, are both above 0.001. That small
    /// bound keeps rounding from adding a frame.
    /// </summary>
    public void Wait(float seconds = 0.02f)
    {
        for (; seconds > 0.001f; seconds -= 1 / 60f)
        {
            GameLoop.Tick(1 / 60.0);
            // Comes after the tick, so that the first tick still sees what was set before Wait.
            _input.BeginFrame();
        }
    }
}
