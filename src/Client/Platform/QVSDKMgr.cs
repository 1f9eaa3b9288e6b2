using System.Text.Json.Nodes;

namespace Client;

/// <summary>
/// The maker's SDK: who publishes this build, and the player's account there. The edition's data lies in "GameData.cf" of the package.
/// </summary>
public sealed partial class QVSDKMgr : TSingleton<QVSDKMgr>
{
    private JsonNode? _gameData;

    public void InitQVSDK(bool isDebug, bool isEncryConfig)
    {
        if (_gameData == null)
        {
            var path = Path.Combine(TarvoTools.StreamPath, "GameData.cf");
            _gameData = TarvoTools.ParseJson(Files.Read(path), path);
        }
    }

    /// <summary>The short name of the store or publisher; empty when there is no configuration.</summary>
    public string GetQVSDKChannelLabelKey() => Value("label") ?? "";

    public string? GetQVSDKAppID() => Value("appId");

    /// <summary>A JSON text with the sub-channel ids, or an empty one.</summary>
    public string GetSDKPlatformKey() => Value("platformKey") ?? "";

    /// <summary>The publisher asks whether to leave the game; without one the game simply ends.</summary>
    public void ExitGame() => App.Quit();

    public void Destory() { }

    /// <summary>Opens one of the publisher's help desks, of which a desktop has none.</summary>
    public void CustomerService(int app) => ContactMgr.TellNoDesk();

    /// <summary>The facts of a new role, of one who enters, and of one who has risen. Nobody here wants them.</summary>
    public void CreatRole(Dictionary<eExtInfo, string> facts) =>
        AnalyticsSink.Add(AnalyticsSink.Kind.Role, nameof(CreatRole), facts.GetValueOrDefault(eExtInfo.RoleLev, ""));

    public void EnterGame(Dictionary<eExtInfo, string> facts) =>
        AnalyticsSink.Add(AnalyticsSink.Kind.Role, nameof(EnterGame), facts.GetValueOrDefault(eExtInfo.RoleLev, ""));

    public void GameUpdeteLevel(Dictionary<eExtInfo, string> facts) =>
        AnalyticsSink.Add(AnalyticsSink.Kind.Role, nameof(GameUpdeteLevel), facts.GetValueOrDefault(eExtInfo.RoleLev, ""));

    /// <summary>There is no other way of signing in to bind to.</summary>
    public void SetAccountBinding(int kind, string loginType, Action<QVSDKBindAccount> callback) =>
        callback(new QVSDKBindAccount(eResultInfo.Result_Fail));

    private string? Value(string key) => TarvoTools.TryGetJsonString(_gameData, key, out var value) ? value : null;
}
