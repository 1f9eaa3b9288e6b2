namespace Client;

/// <summary>Which artifact floats beside a player, and whether it is shown.</summary>
public sealed class ShenqiShowState(int fashionId, SCWarArtifactClientInfoRsp? shenqi, bool isShow, bool changeShowState)
{
    /// <summary>The rows of what costumes look like.</summary>
    private const int Costumes = 4;

    public bool isShow = isShow;

    /// <summary>Its owner must still be told.</summary>
    public bool changeShowState = changeShowState;

    private ResShenqi? _resShenqi, _resShenqiNotFashion;
    private string? _shenqiPrefabName;

    public SCWarArtifactClientInfoRsp? shenqi { get; } = shenqi;

    /// <summary>0 for none, and while artifacts wear no costumes.</summary>
    public int shenqiFashionID => FashionSys.Instance.IsOpenShenqiFashion() ? fashionId : 0;

    /// <summary>What is drawn: the costume, if it wears one.</summary>
    public ResShenqi? GetResShenqi() => _resShenqi ??= shenqiFashionID != 0 ? CostumeRow() : GetResShenqiNotFashion();

    /// <summary>What it gives its owner.</summary>
    public ResShenqi? GetResShenqiNotFashion() => _resShenqiNotFashion ??= ShenQiData.RowOf(shenqi);

    public string GetPrefabName() => _shenqiPrefabName ??= GetResShenqi()?.scenePrefab ?? "";

    private ResShenqi? CostumeRow()
    {
        if (int.TryParse(TableLoader.Instance.Find<ResAvatar>(fashionId)?.prefeb, CultureInfo.InvariantCulture, out var grade))
        {
            return TableLoader.Instance.Find<ResShenqi>(new ResShenqiID { type = Costumes, grade = grade, star = 0 });
        }
        Log.Warning($"Error ShenqiFashionID = {fashionId}");
        return null;
    }
}
