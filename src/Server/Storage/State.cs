using System.Text.Json;

namespace Server;

/// <summary>One stored object, and how it lies in the database.</summary>
internal sealed class State(World world, Owner owner, Type type, long key)
{
    private readonly string _kind = StateFormat.NameOf(type);
    private byte[]? _stored;
    private object? _value;
    private bool _isRead, _isUnsure;

    public Owner Owner => owner;

    /// <summary>The present action may have changed it since it was written.</summary>
    public bool IsTouched
    {
        get;
        set => Mark(field = value, IsSummed);
    }

    /// <summary>The attributes of the role depend on this state.</summary>
    public bool IsSummed
    {
        get;
        set => Mark(IsTouched, field = value);
    }

    /// <summary>Null when there is none.</summary>
    public object? Value
    {
        get
        {
            if (!_isRead)
            {
                Read();
            }
            return _value;
        }
        set
        {
            _ = Value;
            _value = value;
        }
    }

    /// <summary>Writes it into the open transaction; false when nothing has changed.</summary>
    public bool Write()
    {
        IsTouched = false;
        var now = Value == null ? null : StateFormat.Write(Value);
        if (now.AsSpan().SequenceEqual(_stored))
        {
            return false;
        }
        world.Store.WriteState(owner, _kind, key, _stored = now);
        return true;
    }

    /// <summary>The next reader gets what the database holds.</summary>
    public void Forget() => (IsTouched, _isRead, _value) = (false, false, null);

    private void Mark(bool isTouched, bool isSummed)
    {
        owner.Unsure += (isTouched && isSummed ? 1 : 0) - (_isUnsure ? 1 : 0);
        _isUnsure = isTouched && isSummed;
    }

    private void Read()
    {
        _stored = world.Store.ReadState(owner, _kind, key);
        try
        {
            _value = _stored == null ? null : StateFormat.Read(_stored, type);
        }
        catch (Exception fault) when (fault is JsonException or WireException)
        {
            world.Fault($"\"{_kind}\" of {owner} can't be read ({fault.Message}); it is put into the table \"aside\" and starts anew");
            world.Notice($"A part of the saved world (\"{_kind}\" of {owner}) could not be read. It was put aside and has begun anew.");
            world.Store.PutAside(owner, _kind, key, _stored!, world.Now);
            world.Store.WriteState(owner, _kind, key, _stored = null);
            world.OnUndo(Forget);
        }
        _isRead = true;
    }
}
