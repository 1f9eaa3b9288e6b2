namespace Engine;

/// <summary>Stands beside a box collider that comes and goes: while the box is solid, no path leads through it.</summary>
public sealed class NavDoor : Component
{
    private static readonly List<NavDoor> s_known = [];

    static NavDoor() => GameLoop.Resetting += s_known.Clear;

    internal static IReadOnlyList<NavDoor> Known => s_known;

    internal static void ForgetDestroyed() => s_known.RemoveAll(static door => door.IsDestroyed);

    internal bool IsClosed(out Shape shape)
    {
        shape = default;
        if (IsDestroyed || Node.Get<BoxCollider>() is not { IsRunning: true, IsTrigger: false } box)
        {
            return false;
        }
        box.Place();
        shape = box.Shape;
        return true;
    }

    protected override void OnWake() => s_known.Add(this);
}
