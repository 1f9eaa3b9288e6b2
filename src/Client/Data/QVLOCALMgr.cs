using Client;

namespace QVLOCAL;

/// <summary>The language of this edition and what depends on it.</summary>
public sealed class QVLOCALMgr : TSingleton<QVLOCALMgr>
{
    /// <summary>0 is the default language.</summary>
    public int m_Language;

    public void Init()
    {
    }

    public void SetLanguage(int id) => m_Language = id;

    public bool IsDefaultLanguage() => m_Language == 0;

    public string? GetLanguageCode() => TableLoader.Instance.GetLanguageCode();

    /// <summary>Whether a window's template has a data file for this language.</summary>
    public bool CheckhasXUI(string ressName)
    {
        var code = GetLanguageCode();
        var name = $"Table/XUIData/{code}/{code}_{ressName}.bytes";
        return File.Exists($"{Folders.Data}/{name}") || File.Exists($"{Folders.Package}/{name}");
    }

    public string? GetExpansionFilePath() => Util.ObbUtil.GetExpansionFilePath();

    public string? GetMainOBBPath() => Util.ObbUtil.GetMainOBBPath(GetExpansionFilePath());

    public string? GetPatchOBBPath() => Util.ObbUtil.GetPatchOBBPath(GetExpansionFilePath());

    public int GetObbVersion() => Util.ObbUtil.GetObbVersion();
}
