namespace Client;

/// <summary>What a step waits for. Whatever happens, every condition of the waiting steps is asked whether it holds now.</summary>
public class NewPlayerGuideStepCondition : NewPlayerGuideStepConditionData
{
    /// <param name="npgtd">What happened; none when only the state of things is asked for.</param>
    public virtual bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => false;

    /// <summary>Whether things are as the condition wants them, whatever happened.</summary>
    public virtual bool CheckParam() => false;

    /// <summary>What happened has this condition's own values in these places.</summary>
    public bool CheckParam(NewPlayerGuideStepConditionData npgtd, params int[] indexs)
    {
        foreach (var index in indexs)
        {
            if (GetStringParam(index) != npgtd.GetStringParam(index))
            {
                NewPlayerGuideSys.Instance.ShowPlayerGuildLog($"{m_type} {m_ID}: {npgtd.GetStringParam(index)} is not {GetStringParam(index)}");
                return false;
            }
        }
        return true;
    }

    /// <summary>Something of the condition's own kind must carry its values; for anything else the state of things decides.</summary>
    protected bool IsToldOrTrue(NewPlayerGuideStepConditionData? npgtd, params int[] indexs) =>
        npgtd?.m_type == m_type ? CheckParam(npgtd, indexs) : CheckParam();
}
