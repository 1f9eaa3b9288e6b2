namespace Client;

/// <summary>The player's titles.</summary>
[Pending]
[RegisterSystem(typeof(CPlayerTitleSys), isInitNeed: false)]
public sealed partial class CPlayerTitleSys : TCoreSystem<CPlayerTitleSys>
{
    /// <summary>Nobody sees the hero's title.</summary>
    public bool m_hideShowTitle => false;

    /// <summary>The title that the hero wears; -1 for none.</summary>
    public int EquipTitleId => -1;

    /// <summary>The hero's rank; null for none.</summary>
    public int? TouxianId => null;

    public void OnTitleInfoNetCallBack(SCPackage answer) { }

    /// <summary>A title's row; null for none.</summary>
    public static ResChengHao? GetResChengHaoByID(int id) => TableLoader.Instance.Find<ResChengHao>(id);

    public void OnTitleStatusNetCallBack(int ID, bool isGet, int getTime) { }
}
