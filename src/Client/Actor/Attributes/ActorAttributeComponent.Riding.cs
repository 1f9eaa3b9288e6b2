namespace Client;

/// <summary>The hero can hurry his flight over the land for a while.</summary>
public partial class ActorAttributeComponent
{
    private const string AccelerateKey = "SightseeingAccelerate";

    private float m_accelerateLeftTime;

    public bool SightseeingAccelerateOn => m_accelerateLeftTime > 0;

    private void StartSightseeingAccelerate(SightseeingAccelerateEvent evt)
    {
        if (GetActorComponent<ActorPlayerComponent>() is { } player && player.CheckSkillCD(AccelerateKey))
        {
            m_accelerateLeftTime = ConstantsData.GetValue(EnumConstants.Sightseeing_AcclDuration);
            player.HandleAttack(AccelerateKey, ConstantsData.GetValue(EnumConstants.Sightseeing_AcclCD), m_accelerateLeftTime, 0, 0);
        }
    }
}
