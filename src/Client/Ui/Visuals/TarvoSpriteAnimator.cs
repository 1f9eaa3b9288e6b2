/*
 * Picks a cell of the sheet from the real time and moves the texture to it each frame. On the last
 * cell of a row hasPlayOnce stops this, and a routine waits invertalTime seconds before it clears
 * both flags.
 */
namespace Client;

/// <summary>Shows the cells of a sheet one after the other, with a pause after each row.</summary>
public sealed class TarvoSpriteAnimator : Component
{
    /// <summary>Cells a second.</summary>
    public float scrollSpeed;

    public int countX = 1;
    public int countY = 1;

    /// <summary>Seconds.</summary>
    public int invertalTime;

    private Vector2 singleTexSize;
    /// <summary>
    /// True while the routine waits, so that OnFrame starts only one for each pause.
    /// </summary>
    private bool waitForPlay;
    private bool hasPlayOnce;

    public IEnumerator DelayForInvertalTime()
    {
        yield return Wait.Seconds(invertalTime);
        waitForPlay = hasPlayOnce = false;
    }

    protected override void OnStart()
    {
        singleTexSize = new(1f / countX, 1f / countY);
        Node.Get<Renderer>()?.Material?.SetTexturePlace("_MainTex", default, singleTexSize);
        waitForPlay = hasPlayOnce = false;
    }

    protected override void OnFrame()
    {
        if (!hasPlayOnce)
        {
            var cell = (int)Math.Ceiling(Clock.RealTime * scrollSpeed);
            // With 4 by 2 cells, cell 5 gives 1.25 across and -4 / 2 / 4 = -0.5 down: second
            // column, second row, if the texture repeats.
            var offset = new Vector2((float)cell / countX, -(cell - (cell % countX)) / (float)countY / countX);
            Node.Get<Renderer>()?.Material?.SetTexturePlace("_MainTex", offset, singleTexSize);
            // In a row of 4, cell 3 is the last, as 3 + 1 divides by 4.
            hasPlayOnce = (cell + 1) % countX == 0;
        }
        if (hasPlayOnce && !waitForPlay)
        {
            waitForPlay = true;
            StartRoutine(DelayForInvertalTime());
        }
    }
}
