namespace Engine;

/// <summary>A component beside an animator that decides whether the animation may move the figure.</summary>
public interface IRootMotion
{
    /// <summary>Called before each step; false keeps the figure where it is.</summary>
    /// <param name="animator">Who asks.</param>
    /// <param name="way">How far the animation would go, in the world.</param>
    /// <param name="turn">How it would turn.</param>
    bool AllowMove(Animator animator, Vector3 way, Quaternion turn);
}
