namespace Server;

/// <summary>Who a role is. None of it changes, but for the name.</summary>
public sealed record RoleInfo(long Id, ulong Account, int Zone, string Name);

/// <summary>A player's hero. Each feature keeps a class of its own about it, and gets that with <see cref="Owner.Get{T}"/>.</summary>
public sealed partial class Role : Owner
{
    internal Role(World world, RoleInfo info) : base(world) => (Info, Zone, Told) = (info, world.ZoneOf(info.Zone), new(world.Clock));

    public RoleInfo Info { get; private set; }

    public long Id => Info.Id;

    public string Name => Info.Name;

    public Zone Zone { get; }

    public int Level => Get<Hero>().Level;

    /// <summary>The player's connection; null while the player is away.</summary>
    public Session? Session { get; internal set; }

    public bool IsOnline => Session != null;

    /// <summary>The player is away, and not only for the moment of a lost line.</summary>
    public bool HasSignedOut => !IsOnline && !World.IsAwaited(this);

    /// <summary>The role's player has come back after a lost line, and still is where he was.</summary>
    public bool IsBack => Session?.IsBack == true;

    /// <summary>The role is online, and the server plays it.</summary>
    public bool IsResident => Session?.Hear != null;

    /// <summary>No player owns it, whether it is online or not: only such roles have a blank in their names.</summary>
    public bool IsUnowned => Name.Contains(' ');

    internal override long Number => Id;

    internal Told Told { get; }

    /// <summary>
    /// Tells the player something that was not asked for, once the action is stored and before its answer. Whose line is down hears it
    /// when he is back; whoever signs in anew learns all from the start data.
    /// </summary>
    /// <param name="isForNow">An order to go somewhere, or a place that is soon out of date: later it is worth nothing.</param>
    /// <param name="seconds">For so long a question or a call to a fight stands. Who comes back later isn't asked any more.</param>
    public void Push(CS_CMD command, SCPackageBody? body, bool isForNow = false, int? seconds = null)
    {
        if (isForNow || IsUnowned || IsResident)
        {
            World.Push(Session, Session?.Logic, command, body);
        }
        else
        {
            World.PushOnce(this, command, body, seconds);
        }
    }

    /// <summary>Whether a push is worth making: residents hear few.</summary>
    public bool Hears(CS_CMD command) => Session != null && (Session.Hear == null || Session.Cares?.Invoke(command) != false);

    /// <summary>Pushes something to the player on the connection to the area service.</summary>
    public void PushArea(CS_CMD command, SCPackageBody? body) => World.Push(Session, Session?.Area, command, body);

    /// <summary>What other players see of it.</summary>
    public UnitDetailInfo Show()
    {
        var unit = new UnitDetailInfo { rid = Id, seq = Id, model = new() { rid = Id, name = Name } };
        Array.ForEach(World.Features.All, feature => feature.Show(this, unit));
        return unit;
    }

    /// <exception cref="Refusal">The name is not allowed, or in use.</exception>
    public void Rename(string name)
    {
        var before = Info;
        Refuse.Unless(World.Get<Heroes>().IsAllowed(name), CS_ERRNO.ERRNO_NAME_INVALID);
        Refuse.Unless(World.Store.Rename(Id, name), CS_ERRNO.ERRNO_NAME_ALREADY_USE);
        Info = Info with { Name = name };
        World.OnUndo(() => Info = before);
        World.Tell(new Renamed(this, before.Name));
    }

    /// <summary>Carries out a request as if the player had sent it, as a part of the present action.</summary>
    /// <exception cref="Refusal">It is refused.</exception>
    public SCPackageBody? Ask(CS_CMD command, CSPackageBody? request = null)
    {
        var answer = World.Features.Carry(Session ?? new(Info.Account, Info.Zone) { Role = this }, (int)command, request ?? new());
        Refuse.Unless(answer.Error == CS_ERRNO.COMMON_SUCCESS, answer.Error);
        return answer.Body;
    }

    public override string ToString() => $"role {Id}";
}
