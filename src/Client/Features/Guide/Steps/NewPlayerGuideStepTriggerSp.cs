namespace Client;

/// <summary>Asks for a special trigger, and waits for it unseen.</summary>
public sealed class NewPlayerGuideStepTriggerSp : NewPlayerGuideStepExecution
{
    public override void Execute()
    {
        m_isEnd = false;
        NewPlayerGuideSys.Instance.NeedTriggerSp((NewPlayerGuideConditionSpType)GetIntParam(GuiderParam));
    }

    public override void End() => m_isEnd = true;
}
