namespace Client;

/// <summary>The pictures of the edition that are needed before any update or bundle is.</summary>
public enum StreamingTextureType
{
    None,
    updateBg,
    loginBg,
    defauleLoginBg,
    gameLogo,
}

/// <summary>Reads the start pictures of the package: backgrounds of the first screens and the game's name.</summary>
public sealed class DownloadStreamingTextureSys : TSingleton<DownloadStreamingTextureSys>
{
    private static readonly Dictionary<StreamingTextureType, Texture> loginTextureDic = [];

    private readonly Dictionary<StreamingTextureType, string> loginImageDic = new()
    {
        [StreamingTextureType.updateBg] = "gameStartBg.png",
        [StreamingTextureType.loginBg] = "loginBg.png",
        [StreamingTextureType.defauleLoginBg] = "loadingDefault.png",
        [StreamingTextureType.gameLogo] = "gameLogo.png",
    };

    /// <summary>Under way, so that whoever asks meanwhile waits for the same.</summary>
    private readonly Dictionary<StreamingTextureType, System.Threading.Tasks.Task<Texture?>> _readings = [];

    /// <summary>The first background is there, or can't be had; the start waits for this.</summary>
    public bool m_hasGamestartBgDownloadDone { get; private set; }

    public void DownloadAllTexture2D(Component behaviour)
    {
        foreach (var ttype in loginImageDic.Keys)
        {
            if (GetStreamingTextureByType(ttype) == null)
            {
                behaviour.StartRoutine(Load(ttype, null, null));
            }
        }
    }

    public void DownloadTexture2DByType(StreamingTextureType ttype, Component behaviour, Action<Texture>? cb, Action? failedCb = null)
    {
        if (GetStreamingTextureByType(ttype) is { } known)
        {
            cb?.Invoke(known);
        }
        else if (loginImageDic.ContainsKey(ttype))
        {
            behaviour.StartRoutine(Load(ttype, cb, failedCb));
        }
        else
        {
            failedCb?.Invoke();
        }
    }

    public Texture? GetStreamingTextureByType(StreamingTextureType ttype) =>
        loginTextureDic.GetValueOrDefault(ttype) is { IsDestroyed: false } texture ? texture : null;

    /// <summary>Frees what only the first screens show; they read it again. The loading screen keeps the picture that it shows.</summary>
    public void Release()
    {
        if (AssetLibrary.RoomForUnused > 0)
        {
            return;
        }
        loginTextureDic.Remove(StreamingTextureType.defauleLoginBg);
        foreach (var picture in loginTextureDic.Values)
        {
            picture.DestroyNow();
        }
        loginTextureDic.Clear();
        _readings.Clear();
    }

    private IEnumerator Load(StreamingTextureType ttype, Action<Texture>? loaded, Action? failed)
    {
        var file = $"{Folders.Package}/streamingChannelRess/{loginImageDic[ttype]}";
        if (!_readings.TryGetValue(ttype, out var reading))
        {
            _readings[ttype] = reading = Background.Run(() => Files.Read(file) is { } bytes ? Engine.Pictures.Decode(ttype.ToString(), bytes) : null);
        }
        yield return Wait.Until(() => reading.IsCompleted);
        _readings.Remove(ttype);
        m_hasGamestartBgDownloadDone |= ttype == StreamingTextureType.updateBg;
        if (reading.IsCompletedSuccessfully && reading.Result is { } picture)
        {
            loginTextureDic[ttype] = picture;
            loaded?.Invoke(picture);
        }
        else
        {
            Log.Warning($"The start picture {file} is missing or damaged.");
            failed?.Invoke();
        }
    }
}
