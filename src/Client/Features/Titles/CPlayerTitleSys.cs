namespace Client;

/// <summary>The player's titles.</summary>
[Pending]
[RegisterSystem(typeof(CPlayerTitleSys), isInitNeed: false)]
public sealed partial class CPlayerTitleSys : TCoreSystem<CPlayerTitleSys>
{
    public List<int> GetCurEquipTitleBufList() => [];

    public List<int> GetTitleBufListOther(DetailInfo info) => [];

    public void RefreshRedPoint() { }

    public AttrData GetAllTitleAttr() => new();

    /// <summary>Nobody sees the hero's title.</summary>
    public bool m_hideShowTitle => false;

    /// <summary>The title that the hero wears; null for none.</summary>
    public CTitleData? GetCurEquipTitle() => null;

    /// <summary>The hero's rank; null for none.</summary>
    public CTitleData? GetCurTouxian() => null;

    /// <summary>A title or a rank, and what the hero has of it.</summary>
    public sealed class CTitleData(ResChengHao row)
    {
        public ResChengHao m_resData { get; } = row;
    }

    public void OnTitleInfoNetCallBack(SCPackage answer) { }

    /// <summary>A title's row; null for none.</summary>
    public static ResChengHao? GetResChengHaoByID(int id) => TableLoader.Instance.Find<ResChengHao>(id);

    public void OnTitleStatusNetCallBack(int ID, bool isGet, int getTime) { }

    public static void SetTitleMeshText(Node? node, ResChengHao? row, float defalutSize, bool isOutTime, bool useFX) => TarvoUITools.SetTextMesh(node, row?.name ?? "", true, true);

    public static void SetTouxianMeshText(Node? node, ResChengHao? row, bool isActive) => TarvoUITools.SetTextMesh(node, row?.name ?? "", isActive, true);
}
