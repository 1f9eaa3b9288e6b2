namespace Client;

/// <summary>The hero can hurry his flight over the land for a while.</summary>
public partial class ActorAttributeComponent
{
    private const string AccelerateKey = "SightseeingAccelerate";
    private const int CooldownConstant = 909205;
    private const int DurationConstant = 909206;

    private float m_accelerateLeftTime;

    public bool SightseeingAccelerateOn => m_accelerateLeftTime > 0;

    private void StartSightseeingAccelerate(SightseeingAccelerateEvent evt)
    {
        if (GetActorComponent<ActorPlayerComponent>() is { } player && player.CheckSkillCD(AccelerateKey))
        {
            m_accelerateLeftTime = ConstantsData.GetValue(DurationConstant);
            player.HandleAttack(AccelerateKey, ConstantsData.GetValue(CooldownConstant), m_accelerateLeftTime, 0, 0);
        }
    }
}
