/*
 * Animates the text box of a guide: it fades in at a fixed start size, swells past its full size
 * and settles there, while the text fades in more slowly. Show drives it all by calling Init and
 * SetTextBoxSize and then starting PlayAnimation. That routine destroys most of the tweens at its
 * end, and the next Show gets them anew through Init. The flag m_isPlayAnim is static, so all
 * boxes share it.
 */
namespace Client;

/// <summary>A text box that grows into its place. The template or an animation calls <see cref="Show"/>.</summary>
[ScriptVisible]
public sealed class GuideTextBoxController : Component
{
    private const float Bob = 10;

    /// <summary>A text box is still growing.</summary>
    public static bool m_isPlayAnim;

    private readonly Vector2 m_textBoxSpriteSize = new(104, 110);
    private Vector2 m_textBoxSize;
    private TweenPosition? m_nodeTP;
    private TweenAlpha? m_textBoxTA, m_textTA;
    private TweenScale? m_textBoxTS;
    private TweenHeight? m_textBoxTH;
    private TweenWidth? m_textBoxTW;
    private Node? m_textBox, m_text, m_node;
    private Widget? m_textBoxWidget;
    private int m_dir;

    /// <summary>A move to and fro that is prepared when the box stands; nothing plays it yet.</summary>
    public bool m_canMove { get; private set; }

    public Vector3 m_moveFrom { get; private set; }

    public Vector3 m_moveTo { get; private set; }

    public float m_disInterval { get; private set; }

    public bool m_dirFT { get; private set; }

    public void Init()
    {
        (m_textBox, m_text, m_node) = (Find("bg"), Find("txt"), Find("node"));
        m_node?.LocalPosition = default;
        (m_nodeTP, m_textTA) = (Idle<TweenPosition>(m_node), Idle<TweenAlpha>(m_text));
        m_textBoxTA = Idle<TweenAlpha>(m_textBox);
        m_textBoxTS = Idle<TweenScale>(m_textBox);
        m_textBoxTH = Idle<TweenHeight>(m_textBox);
        m_textBoxTW = Idle<TweenWidth>(m_textBox);
        m_textBoxWidget = m_textBox?.Get<Widget>();
    }

    /// <param name="dir">Where the box points: 2, 4, 6 or 8.</param>
    public void Show(int dir)
    {
        (m_dir, m_canMove, m_isPlayAnim) = (dir, false, true);
        // Init finds the widget whose full size the next call records, and that has to happen
        // before PlayAnimation sets the widget to its start size.
        Init();
        SetTextBoxSize();
        Node.SetActive(true);
        StartRoutine(PlayAnimation());
    }

    public void SetTextBoxSize() => m_textBoxSize = m_textBoxWidget?.Size ?? default;

    public void PlayMove()
    {
        m_moveFrom = m_nodeTP?.Node.LocalPosition ?? default;
        // From (0, 0, 0), direction 4 leads to (10, 0, 0) and 2 to (0, -10, 0). Any other
        // direction leaves m_moveTo as it was.
        Vector3? way = m_dir switch { 2 => new(0, -Bob, 0), 4 => new(Bob, 0, 0), 6 => new(0, Bob, 0), 8 => new(-Bob, 0, 0), _ => null };
        m_moveTo = way == null ? m_moveTo : m_moveFrom + way.Value;
        (m_disInterval, m_canMove, m_dirFT) = (20, true, true);
    }

    /// <summary>
    /// Gets the node's tween, or adds one, and switches it off until Run restarts it. A null node
    /// gives null, which the callers tolerate.
    /// </summary>
    private static T? Idle<T>(Node? node)
        where T : Tween, new()
    {
        var tween = node?.GetOrAdd<T>();
        tween?.Enabled = false;
        return tween;
    }

    private static void Run(Tween? tween, float seconds)
    {
        tween?.Duration = seconds;
        tween?.Restart();
    }

    private Node? Find(string name) => NewPlayerGuideStepExecution.GetTrans(Node, name);

    private IEnumerator PlayAnimation()
    {
        m_node?.SetActive(true);
        m_text?.SetActive(true);
        m_text?.Get<Widget>()?.Alpha = 0;
        m_textBoxWidget?.Size = m_textBoxSpriteSize;
        if (m_textBoxTS != null && m_textBoxTA != null && m_textTA != null)
        {
            (m_textBoxTS.From, m_textBoxTS.To) = (new(1.1f, 1.1f, 1), Vector3.One);
            m_textBoxTA.From = 0;
            m_textBoxTA.To = 1;
            m_textTA.From = 0;
            m_textTA.To = 1;
        }
        Run(m_textBoxTS, 0.13f);
        Run(m_textBoxTA, 0.13f);
        // This fade runs on beside the growth and ends just before the box settles at 0.13 + 0.2 +
        // 0.07 = 0.4 seconds.
        Run(m_textTA, 0.37f);
        yield return Wait.Seconds(0.13f);
        // A full size of 200 by 100 swells to 220 by 110 and then shrinks back.
        var large = m_textBoxSize * 1.1f;
        Grow(m_textBoxWidget?.Size ?? default, large, 0.2f);
        yield return Wait.Seconds(0.2f);
        Grow(large, m_textBoxSize, 0.07f);
        yield return Wait.Seconds(0.07f);
        // Cleared as soon as the box has its final size, so that nobody who reads it waits for the
        // clean-up below.
        m_isPlayAnim = false;
        yield return Wait.Seconds(0.5f);
        PlayMove();
        // The position tween isn't among these and stays on its node. The fields are emptied
        // afterwards so that nothing reaches a destroyed tween.
        Array.ForEach<Tween?>([m_textBoxTA, m_textBoxTS, m_textBoxTH, m_textBoxTW, m_textTA], tween => tween?.Destroy());
        m_textBoxTA = null;
        m_textBoxTS = null;
        m_textBoxTH = null;
        m_textBoxTW = null;
        m_textTA = null;
    }

    private void Grow(Vector2 from, Vector2 to, float seconds)
    {
        // The ends are whole numbers and the cast drops the fraction: 114.4 becomes 114.
        if (m_textBoxTW != null && m_textBoxTH != null)
        {
            m_textBoxTW.From = (int)from.X;
            m_textBoxTW.To = (int)to.X;
            m_textBoxTH.From = (int)from.Y;
            m_textBoxTH.To = (int)to.Y;
        }
        Run(m_textBoxTW, seconds);
        Run(m_textBoxTH, seconds);
    }
}
