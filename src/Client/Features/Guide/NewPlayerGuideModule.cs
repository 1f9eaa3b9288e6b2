using static Client.NewPlayerGuideCheckResult;

namespace Client;

/// <summary>One entry of a guide, with its step. A guide is the chain of entries that share a module's number.</summary>
public sealed class NewPlayerGuideModule
{
    public ResGuide? m_data;

    /// <summary>Gone once the entry has ended.</summary>
    public NewPlayerGuideStep? m_step;
    public int m_curStep;

    public ResGuideID? ID => m_data?.ID;

    public void Deconstruct(out int module, out int entry) => (module, entry) = (ID?.ModuleID ?? 0, ID?.ID ?? 0);

    /// <param name="rgid">Its row.</param>
    /// <param name="preID">What the entry before it does; 0 for the first.</param>
    public bool Init(ResGuideID? rgid, int preID)
    {
        if (rgid == null || (m_data = TableLoader.Instance.Find<ResGuide>(rgid)) == null)
        {
            return false;
        }
        m_step = new();
        m_step.Init(rgid, m_data.step, preID, true, m_data.scene);
        return true;
    }

    public bool Equals(int moduleID, int ID) => m_data != null && (m_data.ID.ModuleID, m_data.ID.ID) == (moduleID, ID);

    public NewPlayerGuideStep? GetCurStep() => m_step;

    public void SetCurStep(int curStep) => m_curStep = curStep;

    public bool IsNeedTrigger(NewPlayerGuideConditionType npgct) => m_step?.IsNeedTrigger(npgct) == true;

    /// <summary>What the step waits for now: its beginning, or its end.</summary>
    public void AddNeedTriggerType(HashSet<NewPlayerGuideConditionType> types)
    {
        if (m_step is { m_isExec: true })
        {
            m_step.AddEndNeedTriggerType(types);
        }
        else
        {
            m_step?.AddBeginNeedTriggerType(types);
        }
    }

    /// <summary>Whether the player is of the right level, and hasn't done yet what the guide is for.</summary>
    public NewPlayerGuideCheckResult IsEligible() =>
        m_data == null ? Success : CheckGuideLevel(m_data.minLevel, m_data.maxLevel) | CheckGuidePurpose(m_data.purpose);

    public static NewPlayerGuideCheckResult CheckGuideLevel(int minLv, int maxLv) =>
        CAccMgr.Instance.Level < minLv ? LevelInsufficientError : maxLv != 0 && CAccMgr.Instance.Level > maxLv ? LevelExceedError : Success;

    public static NewPlayerGuideCheckResult CheckGuidePurpose(List<int>? purpose)
    {
        if (purpose is null or [])
        {
            return Success;
        }
        var isDone = true;
        foreach (var id in purpose)
        {
            if (TableLoader.Instance.Find<ResGuideStepCondition>(id) is not { } row || NewPlayerGuideTypeUtil.ToConditionObject(row.type) is not { } condition)
            {
                return Error;
            }
            condition.Init(row);
            isDone &= condition.IsEligible(new(NewPlayerGuideConditionType.None, row.param));
        }
        return isDone ? Accomplished : Success;
    }

    public void End()
    {
        m_step?.End();
        m_step = null;
    }

    public void ForceEnd()
    {
        m_step?.ForceEnd();
        m_step = null;
    }

    public bool CheckCanClickMainCityBuilding(string btn) => m_step?.CheckCanClickMainCityBuilding(btn) != false;

    public bool CheckIsMainCity() => m_step != null && NewPlayerGuideStep.CheckIsMainCity();

    public EventCamera? GetUICamera() => m_step?.GetUICamera();
}
