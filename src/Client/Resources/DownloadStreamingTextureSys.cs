namespace Client;

/// <summary>Fetches the background pictures of the first screens.</summary>
[Pending]
public sealed class DownloadStreamingTextureSys : TSingleton<DownloadStreamingTextureSys>
{
    /// <summary>The first picture has come.</summary>
    public bool m_hasGamestartBgDownloadDone => true;

    /// <param name="host">Runs the downloads.</param>
    public void DownloadAllTexture2D(Component host) { }
}
