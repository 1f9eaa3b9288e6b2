namespace Client;

/// <summary>Fetches pictures by address, keeps them in memory by folder and name, and on demand a copy of the file.</summary>
[RegisterSystem(typeof(DownloadTextureSys), isInitNeed: false)]
public sealed class DownloadTextureSys : TCoreSystem<DownloadTextureSys>
{
    private readonly Dictionary<string, Dictionary<string, Texture>> download_cacheTexture_dic = [];

    /// <summary>
    /// Makes a picture available to <see cref="GetTexture2DByID"/> and then calls back. A saved copy goes before the address.
    /// </summary>
    /// <param name="url">Where the picture lies.</param>
    /// <param name="file_name">Its name without ending.</param>
    /// <param name="dir_name">Its folder, with "/" on both ends, below the writable folder.</param>
    /// <param name="suc_cb">It is there.</param>
    /// <param name="fail_cb">It can't be had; the next request tries again.</param>
    /// <param name="is_save_texture">Keep a copy for the next start.</param>
    public void DownloadTexture2DByUrl(
        string url, string file_name, string dir_name, Action? suc_cb = null, Action? fail_cb = null, bool is_save_texture = true)
    {
        if (GetTexture2DByID(file_name, dir_name) != null)
        {
            suc_cb?.Invoke();
            return;
        }
        var savePath = Files.Inside(Folders.Data, $"{dir_name}/{file_name}.png");
        if (savePath == null || is_save_texture && !(dir_name.StartsWith('/') && dir_name.EndsWith('/')) || !IsOpen(url))
        {
            Log.Error("Path Error!!!");
            fail_cb?.Invoke();
            return;
        }
        Routine.Start(null, Download(url, file_name, dir_name, savePath, is_save_texture, suc_cb, fail_cb));
    }

    /// <summary>Of the files of this machine, only the game's own.</summary>
    private static bool IsOpen(string url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var address)
            && (!address.IsFile || Files.Inside(Folders.Package, Path.GetRelativePath(Folders.Package, address.LocalPath)) != null);

    public Texture? GetTexture2DByID(string file_name, string dir_name) =>
        download_cacheTexture_dic.GetValueOrDefault(dir_name)?.GetValueOrDefault(file_name) is { IsDestroyed: false } texture ? texture : null;

    public int GetDicCount(string dir_name) => download_cacheTexture_dic.GetValueOrDefault(dir_name)?.Count ?? 0;

    /// <summary>Forgets a picture; a saved copy stays.</summary>
    public void RemoveTexture2DByID(string file_name, string dir_name) => download_cacheTexture_dic.GetValueOrDefault(dir_name)?.Remove(file_name);

    private IEnumerator Download(string url, string name, string folder, string savePath, bool save, Action? done, Action? failed)
    {
        var picture = Files.Read(savePath) is { } saved ? Decode(name, saved) : null;
        if (picture == null)
        {
            var request = WebRequest.Get(url);
            yield return request;
            picture = request.Error.Length == 0 ? Decode(name, request.Bytes) : null;
            if (picture == null)
            {
                Log.Warning($"The picture {name} can't be had: {(request.Error.Length == 0 ? "the file is damaged" : request.Error)}");
                failed?.Invoke();
                yield break;
            }
            // Only what can be read is worth keeping.
            if (save)
            {
                Files.Write(savePath, request.Bytes);
            }
        }
        if (!download_cacheTexture_dic.TryGetValue(folder, out var pictures))
        {
            download_cacheTexture_dic.Add(folder, pictures = []);
        }
        if (GetTexture2DByID(name, folder) == null)
        {
            pictures[name] = picture;
        }
        done?.Invoke();
    }

    private static Texture? Decode(string name, byte[] file)
    {
        try
        {
            return Engine.Pictures.Decode(name, file);
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }
}
