using System.Net;
using System.Net.Http.Headers;
using System.Text;

namespace Engine;

/// <summary>
/// A download or an upload that runs beside the game: start it, then ask it each frame or wait for it in a routine. Takes http, https
/// and file addresses. What it found is there once it is done; a failure leaves its reason in <see cref="Error"/>.
/// </summary>
public sealed class WebRequest : Wait
{
    private static readonly HttpClient s_client = new(new SocketsHttpHandler
    {
        AutomaticDecompression = DecompressionMethods.All,
        ConnectTimeout = TimeSpan.FromSeconds(15),
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    private readonly CancellationTokenSource _cancel = new();
    private readonly string _address;
    private readonly HttpContent? _content;
    private readonly long _from;
    private volatile bool _isDone;
    private float _progress;

    private WebRequest(string address, HttpContent? content, long from, float timeLimit)
    {
        _address = address;
        _content = content;
        _from = from;
        if (timeLimit > 0)
        {
            _cancel.CancelAfter(TimeSpan.FromSeconds(timeLimit));
        }
    }

    public bool IsDone => _isDone;

    public override bool IsOver => _isDone;

    /// <summary>0 to 1; stays 0 until the end when the server doesn't tell the length.</summary>
    public float Progress => _isDone ? 1 : Volatile.Read(ref _progress);

    /// <summary>Empty when all went well.</summary>
    public string Error { get; private set; } = "";

    /// <summary>The server's answer code, or 0 when none came.</summary>
    public int Status { get; private set; }

    /// <summary>What came, from the asked offset on; empty until it is done.</summary>
    public byte[] Bytes { get; private set; } = [];

    public string Text => Encoding.UTF8.GetString(Bytes);

    /// <summary>Starts a download.</summary>
    /// <param name="address">What to load.</param>
    /// <param name="timeLimit">Seconds after which it fails; 0 for none.</param>
    /// <param name="from">Leaves out that many bytes, to go on with a download that broke off.</param>
    public static WebRequest Get(string address, float timeLimit = 0, long from = 0) => Start(new WebRequest(address, null, from, timeLimit));

    public static WebRequest Post(string address, IEnumerable<KeyValuePair<string, string>> form, float timeLimit = 0) =>
        Start(new WebRequest(address, new FormUrlEncodedContent(form), 0, timeLimit));

    public static WebRequest Post(string address, byte[] body, string type = "application/octet-stream", float timeLimit = 0) =>
        Start(new WebRequest(address, new ByteArrayContent(body) { Headers = { ContentType = new MediaTypeHeaderValue(type) } }, 0, timeLimit));

    /// <summary>Gives up; the request is then done, with an error.</summary>
    public void Cancel() => _cancel.Cancel();

    private static WebRequest Start(WebRequest request)
    {
        Background.Run(request.Run);
        return request;
    }

    private async Task Run()
    {
        try
        {
            if (!Uri.TryCreate(_address, UriKind.Absolute, out var uri))
            {
                Error = $"\"{_address}\" is no address";
            }
            else if (uri.IsFile)
            {
                var all = File.ReadAllBytes(uri.LocalPath);
                Bytes = _from == 0 ? all : all[(int)Math.Min(_from, all.Length)..];
            }
            else if (Background.IsAtOnce)
            {
                Error = "nothing leaves the machine in a test";
            }
            else if (uri.Scheme is "http" or "https")
            {
                await Ask(uri);
            }
            else
            {
                Error = $"addresses of the kind \"{uri.Scheme}\" are not loaded";
            }
        }
        catch (OperationCanceledException)
        {
            Error = "it took too long or was given up";
        }
        catch (Exception fault)
        {
            Error = fault.Message;
        }
        _isDone = true;
    }

    private async Task Ask(Uri uri)
    {
        using HttpRequestMessage message = new(_content == null ? HttpMethod.Get : HttpMethod.Post, uri) { Content = _content };
        if (_from > 0)
        {
            message.Headers.Range = new RangeHeaderValue(_from, null);
        }
        using var answer = await s_client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, _cancel.Token);
        Status = (int)answer.StatusCode;
        if (_from > 0 && answer.StatusCode == HttpStatusCode.RequestedRangeNotSatisfiable)
        {
            return;
        }
        // A server that knows no ranges sends everything again.
        var skip = _from > 0 && answer.StatusCode != HttpStatusCode.PartialContent ? _from : 0;
        var length = answer.Content.Headers.ContentLength ?? 0;
        await using var stream = await answer.Content.ReadAsStreamAsync(_cancel.Token);
        using MemoryStream got = new();
        var buffer = new byte[1 << 16];
        for (int count; (count = await stream.ReadAsync(buffer, _cancel.Token)) > 0;)
        {
            got.Write(buffer, 0, count);
            Volatile.Write(ref _progress, length > 0 ? (float)got.Length / length : 0);
        }
        Bytes = skip == 0 ? got.ToArray() : got.ToArray()[(int)Math.Min(skip, got.Length)..];
        if (!answer.IsSuccessStatusCode)
        {
            Error = $"{Status} {answer.ReasonPhrase}";
        }
    }
}
