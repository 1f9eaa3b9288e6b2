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

    private bool IsParentWalking => Parent is { StateType: ActorStateType.Move };

    public void ResetNPCPos() => PutBehindParent();

    public override void HandleFollowing()
    {
        const int Solid = 1 << LayerConstants.Building | 1 << LayerConstants.Door;
        const float Beside = 1.6f, Ahead = 3, Hurry = 1.5f;
        if (Parent?.viewComponent is not { } parent)
        {
            return;
        }
        var way = Flat(parent.position + (Beside * parent.right) - Place);
        var course = way + (IsParentWalking ? Ahead * parent.forward : default);
        if (course != default && Physics.Ray(Place + Vector3.UnitY, Vector3.Normalize(course), out _, Ahead, Solid, triggers: false))
        {
            // Through a gate he follows in the other's tracks.
            course = Flat(parent.position - Place);
        }
        SetMoveState(course, FollowSpeed() * (way.Length() > 1 ? Hurry : 1));
    }
}
