/*
 * Serves as the protobuf-net extension store of a WireRecord, where appended bytes count only once
 * EndAppend commits them.
 */
using ProtoBuf;

namespace Protocol;

/// <summary>Keeps the undeclared fields of one record in a single growing buffer.</summary>
internal sealed class UnknownFields : IExtension
{
    private readonly MemoryStream _bytes = new();
    private long _committed;

    public int GetLength() => (int)_committed;

    public Stream BeginAppend()
    {
        _bytes.Position = _committed;
        return _bytes;
    }

    public void EndAppend(Stream stream, bool commit)
    {
        if (commit)
        {
            _committed = _bytes.Position;
        }
        // Cuts off what an uncommitted append wrote past the last committed end; after a commit
        // the length already matches.
        _bytes.SetLength(_committed);
    }

    public Stream BeginQuery() => new MemoryStream(_bytes.GetBuffer(), 0, (int)_committed, writable: false);

    public void EndQuery(Stream stream) => stream.Dispose();
}
