using System.Text.Json;

namespace Server;

/// <summary>What one feature keeps about one role, and how it was stored last.</summary>
internal sealed class RoleState(Role role, Type type, byte[]? stored)
{
    private byte[]? _stored = stored;

    public Role Role => role;

    public string Kind => KindOf(type);

    public object Value { get; } = stored == null ? Activator.CreateInstance(type)! : JsonSerializer.Deserialize(stored, type, RecordJson.Options)!;

    /// <summary>The present action has asked for it.</summary>
    public bool IsTouched { get; set; }

    /// <summary>The name under which a state is stored: that of its feature and its own.</summary>
    public static string KindOf(Type type) => type.FullName![(type.Namespace!.Length + 1)..];

    /// <summary>The bytes to store, or null when nothing has changed.</summary>
    public byte[]? TakeChange()
    {
        IsTouched = false;
        var now = JsonSerializer.SerializeToUtf8Bytes(Value, type, RecordJson.Options);
        return now.AsSpan().SequenceEqual(_stored) ? null : _stored = now;
    }
}
