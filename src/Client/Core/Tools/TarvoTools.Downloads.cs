using System.IO.Compression;

namespace Client;

public static partial class TarvoTools
{
    /// <summary>A routine that fetches a small file. Stopped before its end, it calls nobody.</summary>
    public static IEnumerator WWWDownloadFile(string addr, Action<WebRequest>? onDownloaded, Action<WebRequest>? onDownLoadFail)
    {
        var download = WebRequest.Get(addr);
        yield return download;
        HandleWWWDownload(download, onDownloaded, onDownLoadFail);
    }

    public static IEnumerator WWWDownloadFile(string addr, Action<byte[]>? onDownloaded, Action<byte[]>? onDownLoadFail) =>
        WWWDownloadFile(addr, (WebRequest done) => onDownloaded?.Invoke(done.Bytes), failed => onDownLoadFail?.Invoke(failed.Bytes));

    /// <param name="onDownLoadFail">Gets the reason.</param>
    public static IEnumerator WWWDownloadFile(string addr, Action<string>? onDownloaded, Action<string>? onDownLoadFail) =>
        WWWDownloadFile(addr, (WebRequest done) => onDownloaded?.Invoke(done.Text), failed => onDownLoadFail?.Invoke(failed.Error));

    public static void HandleWWWDownload(WebRequest download, Action<WebRequest>? onDownloaded, Action<WebRequest>? onDownLoadFail)
    {
        if (download.Error.Length == 0)
        {
            onDownloaded?.Invoke(download);
            return;
        }
        Log.Info(download.Error);
        onDownLoadFail?.Invoke(download);
    }

    /// <summary>The picture that was fetched. Desktops keep it unpacked.</summary>
    public static Texture CompressTex(WebRequest download) => Pictures.Decode("download", download.Bytes);

    /// <summary>Packs a folder into an archive of its name beside it.</summary>
    public static void FastZipCompress(string path)
    {
        using var archive = File.Create(path + ".zip");
        ZipFile.CreateFromDirectory(path, archive);
    }

    /// <summary>Unpacks an archive into a folder of its name. An entry that leads out of that folder is an error.</summary>
    public static void FastZipUnCompress(string path) => ZipFile.ExtractToDirectory(path, path[..^".zip".Length], overwriteFiles: true);
}
