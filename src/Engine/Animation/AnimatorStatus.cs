namespace Engine;

/// <summary>What an animator plays right now; all zero when it plays nothing.</summary>
/// <param name="Name">The state's name.</param>
/// <param name="Hash">The same as a number; see <see cref="AnimationState.HashOf"/>.</param>
/// <param name="Length">How long the state lasts at normal speed, in seconds.</param>
/// <param name="Loop">Whether it starts again at its end.</param>
/// <param name="Time">0 at the beginning, 1 at the end; grows on from there, once more for each further round.</param>
public readonly record struct AnimatorStatus(string Name, int Hash, float Length, bool Loop, float Time)
{
    public bool Is(string name) => Name == name;
}
