namespace Client;

/// <summary>A species of mount as windows show it, owned or not. Each change makes a new one.</summary>
[ScriptVisible]
public sealed class MountData
{
    public int id, adv, zhuling, star, score;

    /// <summary>The bag holds what summons it, or what its next level takes.</summary>
    public bool gotEnoughMat;

    public bool gotEnoughZhuling, gotEnoughStarUp, canEquip, gotEnoughWakeMat, gotEnoughWakeZhuling;
    public bool isTryout;
    public int awake_process, awake_level;
    public ResMount? m_resMount, m_nextLevelMount;
    public ResMountWakeUp? m_resMountWakeUp;

    /// <summary>The rows of all its levels.</summary>
    public List<ResMount?> m_resMountList = [];

    public MountEquip? m_resEquip;

    /// <summary>The list of the record itself.</summary>
    public List<MountEquipment>? m_equipList;

    public long m_advFinishTime;
    public MountState m_state;
    public int m_advAccelerate = 1;
}
