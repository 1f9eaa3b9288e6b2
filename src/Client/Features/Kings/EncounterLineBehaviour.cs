namespace Client;

/// <summary>One piece of a line of the bracket. It grows, and then lets the next one of its chain grow.</summary>
public sealed class EncounterLineBehaviour : Component
{
    /// <summary>The share of a piece that grows in a second.</summary>
    private const float LINE_SPEED = 2;

    private LinkedListNode<EncounterLineBehaviour>? m_node;
    private Sprite? m_sprite;
    private bool m_isMoveBegin;

    private float Filled
    {
        get => m_sprite?.FillAmount ?? 0;
        set => m_sprite?.FillAmount = value;
    }

    /// <summary>Empties this piece and all behind it.</summary>
    public void Init(LinkedListNode<EncounterLineBehaviour> node)
    {
        for (var piece = node; piece != null; piece = piece.Next)
        {
            (piece.Value.Filled, piece.Value.m_isMoveBegin) = (0, false);
        }
    }

    public void StartToMove(LinkedListNode<EncounterLineBehaviour> node) => (m_node, m_isMoveBegin) = (node, true);

    protected override void OnWake()
    {
        m_sprite = Node.Get<Sprite>();
        Filled = 0;
    }

    protected override void OnFrame()
    {
        if (!m_isMoveBegin)
        {
            return;
        }
        Filled += Clock.Delta * LINE_SPEED;
        if (Filled >= 1)
        {
            MoveEnd();
        }
    }

    private void MoveEnd()
    {
        m_isMoveBegin = false;
        if (m_node?.Next is { } next)
        {
            next.Value.StartToMove(next);
        }
    }
}
