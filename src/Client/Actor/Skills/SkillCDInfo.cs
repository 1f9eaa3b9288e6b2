namespace Client;

/// <summary>The cooldown of one button, or its stored charges.</summary>
public sealed class SkillCDInfo
{
    public SkillCDState m_state = SkillCDState.Ready;
    public SkillCDEvent m_event;

    /// <summary>What a cast takes, what is left, and how much is stored at most; 0 for a plain cooldown.</summary>
    public int m_energyConsume, m_leftEnergy, m_maxEnergy;

    private readonly TimeCount m_countDown = new(isRealTime: false);

    /// <summary>The seconds that are left, on the game clock. Writing starts the countdown.</summary>
    public double m_totalTime
    {
        get => m_countDown.Value;
        set => m_countDown.Value = value;
    }

    /// <summary>The length of the cooldown. A second or less is not taken.</summary>
    public double m_leftTime
    {
        get;
        set => field = value > 1 ? value : field;
    }

    public void ResetEventFlag() => m_event.coolDownComplete = false;

    public struct SkillCDEvent
    {
        /// <summary>True for the one frame in which the cooldown ends or a charge comes back.</summary>
        public bool coolDownComplete;
    }
}
