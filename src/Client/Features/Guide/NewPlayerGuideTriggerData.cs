namespace Client;

/// <summary>Something that happened and waits to be offered to the guides.</summary>
public sealed class NewPlayerGuideTriggerData(int frame, NewPlayerGuideStepConditionData npgtd)
{
    public const int Free = -1;

    /// <summary>The frame in which it came, or the last in which nobody could take it.</summary>
    public int m_frame = frame;
    public NewPlayerGuideStepConditionData m_npgtd = npgtd;
}
