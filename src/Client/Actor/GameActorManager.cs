namespace Client;

/// <summary>The actors of the game proper. It takes the place of the first actor manager, which keeps its turns.</summary>
[Pending]
[RegisterSystem(typeof(GameActorManager), isInitNeed: false)]
public sealed class GameActorManager : ActorManager
{
    /// <summary>Shows an effect on the hero for some seconds, with its sound.</summary>
    public static void ShowOnHero(string effect, float seconds, string sound) { }

    public override void Update() => GameRoot.m_gameTime += Clock.Delta;
}
