namespace Engine;

/// <summary>
/// A shape that rays, contacts and pointers hit. It follows its node at once, and is gone for everybody while it is switched off.
/// </summary>
public abstract class Collider : Component
{
    [Stored] private bool _isTrigger;

    /// <summary>A trigger stops nobody, but reports who touches it.</summary>
    public bool IsTrigger
    {
        get => _isTrigger;
        set
        {
            if (_isTrigger != value)
            {
                _isTrigger = value;
                Physics.NoteChanged(this);
            }
        }
    }

    /// <summary>The corners of the smallest upright box round it.</summary>
    public (Vector3 Min, Vector3 Max) Bounds
    {
        get
        {
            Place();
            return (Min, Max);
        }
    }

    /// <summary>New each time the collider is switched on, so that contacts begin again.</summary>
    internal int Serial { get; set; }

    /// <summary>Waits for its new place in the grid.</summary>
    internal bool IsMoved { get; set; }

    /// <summary>Moved or switched on since the last fixed step, so that it may have new contacts.</summary>
    internal bool IsRestless { get; set; }

    /// <summary>The grid of its group, in which it stands or will when somebody asks.</summary>
    internal ColliderGrid? Grid;

    /// <summary>The bit of its node's layer, here so that a search needs to look at nothing else.</summary>
    internal int LayerBit;

    internal Vector3 Min;
    internal Vector3 Max;
    internal int Cell = -1;
    internal int CellX;
    internal int CellZ;
    internal Collider? Before;
    internal Collider? After;

    /// <summary>Works out where the shape and its bounds stand now.</summary>
    internal abstract void Place();

    /// <summary>Where a ray enters, in lengths of its direction.</summary>
    internal abstract bool Ray(Vector3 from, Vector3 direction, float limit, out float distance, out Vector3 normal);

    internal abstract bool Overlaps(in Shape shape);

    /// <summary>Appends the triangles of its surface, three corners each, facing outwards.</summary>
    internal abstract void AddTo(List<Vector3> corners);

    protected override void OnEnabled() => Physics.Enter(this);

    protected override void OnDisabled() => Physics.Leave(this);
}
