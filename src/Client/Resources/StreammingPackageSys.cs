namespace Client;

/// <summary>
/// The part of the content that a small edition fetches while the player plays. A whole edition has it from the start; a small one once
/// its marker file lies in the data folder.
/// </summary>
[RegisterSystem(typeof(StreammingPackageSys), isInitNeed: true)]
public sealed class StreammingPackageSys : TCoreSystem<StreammingPackageSys>, IInitializeable
{
    private bool _isRewardPicked;

    /// <summary>Developers try a small edition.</summary>
    public static bool IsTestMode { get; set; }

    /// <summary>Below this level of the hero nothing is fetched.</summary>
    public static int downloadLimitLevel { get; set; }

    public StreammingPackageState CurrentState => StreammingPackageState.None;

    public static bool IsStreammingPackageReady() =>
        !IsTestMode && (!Constants.IS_SMALL_PKG || File.Exists(Path.Combine(TarvoTools.AvailablePath, "STREAM_PKG_READY")));

    public void Init() => NetworkReachabilitySys.Instance.onNetworkChanged += OnNetworkChanged;

    public void Release() => NetworkReachabilitySys.Instance?.onNetworkChanged -= OnNetworkChanged;

    /// <summary>Megabytes that are still to be fetched, as far as anybody has said.</summary>
    public int SizeToFetch => 0;

    /// <summary>A package that only plays a small one has the rest at once; for a real one there is no source.</summary>
    public void StartDownload()
    {
        const int NoSourceText = 4011935;
        IsTestMode = false;
        ResourceManager.Instance.SetResourceLoadProxy(new DefaultResourceLoadProxy());
        if (!IsStreammingPackageReady())
        {
            BaseUI.ShowTips(NoSourceText);
        }
    }

    public void SetHasRewardPicked(bool got) => _isRewardPicked = got;

    public bool IsRewardPicked() => _isRewardPicked;

    /// <summary>Once it costs no money, the rest is fetched unasked.</summary>
    private void OnNetworkChanged(Reachability fromState, Reachability toState)
    {
        if (toState == Reachability.LocalNetwork && !IsStreammingPackageReady() && CAccMgr.Instance.Level >= downloadLimitLevel)
        {
            StartDownload();
        }
    }
}
