namespace Client;

/// <summary>What differs between kinds of creatures: cooldowns of players, the death of monsters.</summary>
public class ActorCreatureComponent : SceneActorComponent
{
    public override UpdateType m_UpdateType => UpdateType.NoUpdate;

    /// <summary>The actor has just died.</summary>
    public virtual void HandleDeath() { }

    /// <summary>A hit has taken its hit points.</summary>
    public virtual void UpdateHurt() { }

    /// <summary>The skill of a button starts.</summary>
    public virtual void HandleAttack(string key, float leftTime, float totalTime, int energyConsume, int maxEnergy) { }

    /// <summary>Whether the skill behind a button may be cast again.</summary>
    public virtual bool CheckSkillCD(string key) => true;
}
