using Client;

namespace WeaponKingActivity;

/// <summary>
/// All in which the two tournaments differ. Every text and constant is asked for by the number that it has for the kings of weapons; those
/// of the other tournament lie at a fixed distance.
/// </summary>
public abstract class BaseConfig
{
    public ConfigType selectMode;
    public int configEnterTime, configSignUpID;
    public int WaitMapID, MeleeMapID, DuelMapID, TextOffset, ConstantOffset;

    /// <summary>With what one can sign up: kinds of weapon, or generals.</summary>
    public List<int> WeaponIDs = [];

    /// <summary>Their names, in the same order.</summary>
    public List<string> TitleIcons = [];

    protected BaseConfig(ConfigType selectMode)
    {
        this.selectMode = selectMode;
        InitConfigInfo();
        InitWeaponIDs();
    }

    /// <summary>Its row in the calendar.</summary>
    public int CAMPAIGNID { get; protected set; }

    /// <summary>The server's own hours for it.</summary>
    public virtual ActiveTimeInfo? activeTimeInfo { get; protected set; }

    public virtual void InitActiveTimeInfo(ActiveTimeInfo info) => activeTimeInfo = info;

    protected abstract void InitConfigInfo();

    public string GetText(int id, params string[] args) => TextData.GetText(id + TextOffset, args);

    public int GetConstantVal(int id) => ConstantsData.GetIntValue(id + ConstantOffset);

    public void InitWeaponIDs()
    {
        (WeaponIDs, TitleIcons) = ([], []);
        foreach (var row in TableLoader.Instance.All<ResWeaponOfKing>())
        {
            if (row.Idtype == (int)selectMode && !WeaponIDs.Contains(row.weapon))
            {
                WeaponIDs.Add(row.weapon);
                TitleIcons.Add(row.name ?? "");
            }
        }
    }
}
