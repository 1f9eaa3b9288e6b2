namespace tarvo_resource;

public partial class SkillDetail
{
    /// <summary>What each advance adds to the hero's power.</summary>
    public const int PowerOfStage = 100;
}
