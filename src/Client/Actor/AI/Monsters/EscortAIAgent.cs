namespace Client;

/// <summary>Walks beside its escort, where both can be seen, and never fights.</summary>
public sealed class EscortAIAgent : FollowAIAgent
{
    public static readonly AITree<EscortAIAgent> Tree = new(1)
    {
        { 1, Stand, null, (a => a.IsParentWalking || Lags(a), 2) },
        { 2, null, Follow, (a => !a.IsParentWalking && HasCaughtUp(a), 1), (a => a.DistanceToParent() > Lost, 31) },
        { 31, a => a.ResetNPCPos(), null, (Always, 1) },
    };

    /// <summary>Only a wall keeps him so far away.</summary>
    private const float Lost = 10;

    /// <summary>Where the other has walked, the last place at the end.</summary>
    private readonly List<Vector3> _tracks = [];

    private bool IsParentWalking => Parent is { StateType: ActorStateType.Move };

    public void ResetNPCPos() => PutBehindParent();

    public override void HandleFollowing()
    {
        const int Solid = 1 << LayerConstants.Building | 1 << LayerConstants.Door, Kept = 6;
        const float Beside = 1.6f, Behind = 1.5f, Ahead = 3, Near = 2.2f, Hurry = 1.5f;
        if (Parent?.viewComponent is not { } parent)
        {
            return;
        }
        NoteTrack(parent.position);
        var way = Flat(parent.position + (Beside * parent.right) - Place);
        var (course, pace) = (way + (Ahead * parent.forward), way.Length() > 1 ? Hurry : 1);
        if (!IsParentWalking || way.Length() > Near
            || Physics.Ray(Place + Vector3.UnitY, Vector3.Normalize(course), out _, Ahead, Solid, triggers: false))
        {
            // Along walls, round corners and through gates he follows in the other's tracks.
            course = Flat(NextTrack() - Place);
            pace = Math.Clamp(Flat(parent.position - Place).Length() / Behind, 0.5f, Hurry);
        }
        else
        {
            _tracks.RemoveRange(0, Math.Max(_tracks.Count - Kept, 0));
        }
        SetMoveState(course, FollowSpeed() * pace);
    }

    private void NoteTrack(Vector3 place)
    {
        const float Apart = 0.5f;
        if (_tracks.Count == 0 || Vector3.Distance(_tracks[^1], place) > Apart)
        {
            _tracks.Add(place);
        }
    }

    /// <summary>A little beyond the nearest; those before it are behind him.</summary>
    private Vector3 NextTrack()
    {
        const int Beyond = 2;
        _tracks.RemoveRange(0, _tracks.IndexOf(_tracks.MinBy(track => Vector3.DistanceSquared(track, Place))));
        return _tracks[Math.Min(Beyond, _tracks.Count - 1)];
    }
}
