using WeaponKingActivity;

namespace Client;

// Which tournament it is, and what that decides.
public sealed partial class WeaponKingSys
{
    private readonly Dictionary<ConfigType, BaseConfig> m_configDic = [];

    /// <summary>The calendar's rows, each with the hours that the server has sent.</summary>
    private readonly Dictionary<ConfigType, ResCampaign> m_campaignConfig = [];

    private ConfigType m_configType;

    /// <summary>The tournament that the hero is about to enter or has entered.</summary>
    public ConfigType WeaponKingConfigType
    {
        get => m_configType;
        set
        {
            m_configType = value;
            if (value != ConfigType.None)
            {
                EnableSubModule();
            }
            else
            {
                DisableSubModule();
            }
        }
    }

    public BaseConfig? WeaponKingActivityConfig => m_configDic.GetValueOrDefault(m_configType);

    public int CAMPAIGNID => WeaponKingActivityConfig?.CAMPAIGNID ?? -1;

    public ActiveTimeInfo? activeTimeInfo => WeaponKingActivityConfig?.activeTimeInfo;

    /// <summary>When the tournament has begun, in seconds of the server; -1 without one.</summary>
    public int WeaponKingEnterTime
    {
        get => WeaponKingActivityConfig?.configEnterTime ?? -1;
        set => WeaponKingActivityConfig?.configEnterTime = value;
    }

    /// <summary>With which kind of weapon, or which general, the hero has signed up; -1 without a tournament.</summary>
    public int WeaponType
    {
        get => WeaponKingActivityConfig?.configSignUpID ?? -1;
        set => WeaponKingActivityConfig?.configSignUpID = value;
    }

    public bool IsInBingQiZhiWang => m_configType == ConfigType.WeaponKing && IsInWeaponKingCampaign;

    public bool IsInBiWuZhaoQin => m_configType == ConfigType.MarriageContest && IsInWeaponKingCampaign;

    /// <summary>The calendar's row; null, with a line in the log, when there is none.</summary>
    public ResCampaign? CampaignConfig
    {
        get
        {
            if (m_campaignConfig.TryGetValue(m_configType, out var kept))
            {
                return kept;
            }
            if (TableLoader.Instance.Find<ResCampaign>(CAMPAIGNID) is not { } row)
            {
                Log.Error($"activity cfg not found, id:{CAMPAIGNID}");
                return null;
            }
            DailySys.EditResCampaignByActiveTimeInfo(row, activeTimeInfo);
            return m_campaignConfig[m_configType] = row;
        }
    }

    /// <summary>The hours of this tournament.</summary>
    internal CupTimes Times => new(GetWeaponKingConstantVal, WeaponKingEnterTime);

    public void InitConfig()
    {
        m_configDic[ConfigType.WeaponKing] = new WeaponKingConfig(ConfigType.WeaponKing);
        m_configDic[ConfigType.MarriageContest] = new MarriageContestConfig(ConfigType.MarriageContest);
    }

    public void SetWeaponKingActivityType(ConfigType type) => WeaponKingConfigType = type;

    public void InitActiveTimeInfo(ActiveTimeInfo info) => WeaponKingActivityConfig?.InitActiveTimeInfo(info);

    public string? GetWeaponKingText(int id, params string[] args) => WeaponKingActivityConfig?.GetText(id, args);

    public int GetWeaponKingConstantVal(int id) => WeaponKingActivityConfig?.GetConstantVal(id) ?? 0;

    /// <summary>The seconds in which one can still sign up; 0 when it is not open, and -1 when it runs and is closed to newcomers.</summary>
    public int GetSignUpLeftTime()
    {
        const int Window = 600;
        var now = SecondOfDay();
        foreach (var hours in OpenHours())
        {
            if (now >= hours.startTime && now < hours.startTime + Window)
            {
                return Math.Max(0, new CupTimes(GetWeaponKingConstantVal, hours.startTime).SignUpEnd - now);
            }
            if (now >= hours.startTime + Window && now < hours.endTime)
            {
                return -1;
            }
        }
        return 0;
    }

    public bool CheckIfSignUpBegin()
    {
        var (now, today) = (SecondOfDay(), ((int)TimerSys.Instance.GetCurrentDate().DayOfWeek + 6) % 7);
        return OpenHours() is { Count: > 0 } hours
            && !(CampaignConfig?.ifOpen?.ElementAtOrDefault(today) is { } mark && char.IsAsciiDigit(mark) && mark != '1')
            && hours.Exists(range => now >= range.startTime && now < range.endTime);
    }

    private static int SecondOfDay() => (int)TimerSys.Instance.GetCurrentDate().TimeOfDay.TotalSeconds;

    private List<ActTime> OpenHours() => CampaignConfig?.time is [not { startTime: 0, endTime: 0 }, ..] hours ? hours : [];
}
