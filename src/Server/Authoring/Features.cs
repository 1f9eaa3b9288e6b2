using System.Reflection;
using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>All features, and which of their methods is called for what.</summary>
internal sealed class Features
{
    private const BindingFlags Any = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Type[] s_types = typeof(Features).Assembly.GetTypes();

    private readonly Dictionary<int, Func<Session, CSPackageBody, Answer>> _answers = [];
    private readonly Dictionary<int, List<(Feature Feature, Action<Role, SCPackageBody> Add)>> _additions = [];
    private readonly List<(Type Deed, Action<Deed> Hear)> _hearers = [];

    /// <summary>The same for each class of deeds that was told.</summary>
    private readonly Dictionary<Type, Action<Deed>[]> _hearersOf = [];

    private readonly Dictionary<string, (Type Type, Action<Owner, object> Keep)> _appointments = [];
    private readonly Dictionary<Type, Feature> _byType = [];
    private readonly World _world;

    /// <exception cref="InvalidOperationException">A feature breaks a rule; the message says which.</exception>
    public Features(World world, Type[] more)
    {
        _world = world;
        Type[] types = [.. s_types, .. more, .. more.SelectMany(type => type.GetNestedTypes(Any))];
        StateFormat.Check(types.Where(type => type.IsDefined(typeof(StoredAttribute))));
        All = [.. types.Where(type => type.IsSubclassOf(typeof(Feature)) && !type.IsAbstract).Select(Make)
            .OrderBy(feature => feature.Order).ThenBy(feature => feature.GetType().Name, StringComparer.Ordinal)];
        foreach (var feature in All)
        {
            _byType.Add(feature.GetType(), feature);
            foreach (var method in feature.GetType().GetMethods(Any))
            {
                foreach (var mark in method.GetCustomAttributes())
                {
                    Register(feature, method, mark);
                }
            }
        }
    }

    public Feature[] All { get; }

    public SortedDictionary<string, GmCommand> GmCommands { get; } = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>What residents do about a push, by its command.</summary>
    public Dictionary<CS_CMD, Action<Role, SCPackageBody>> ResidentHearers { get; } = [];

    /// <summary>The commands that somebody answers or adds to.</summary>
    public IEnumerable<int> Commands => _answers.Keys.Union(_additions.Keys).Order();

    /// <summary>The fields of requests that handlers take, by command.</summary>
    public Dictionary<int, PropertyInfo> Fields { get; } = [];

    public T Get<T>() where T : Feature => (T)_byType[typeof(T)];

    /// <summary>Carries out a request. What it has changed still waits to be stored.</summary>
    /// <param name="failed">Features that are left out of a shared answer; one that fails in it is added.</param>
    public Answer Carry(Session session, int command, CSPackageBody request, List<Feature>? failed = null)
    {
        var isShared = _additions.TryGetValue(command, out var additions) || StartData.Has(command);
        if (!_answers.TryGetValue(command, out var answer) && !isShared)
        {
            _world.Log($"nobody answers command {command}");
            return CS_ERRNO.COMMON_DISPATCHER_NO_SUCH_CMD;
        }
        var given = answer?.Invoke(session, request) ?? Answer.Done;
        if (given.Error != CS_ERRNO.COMMON_SUCCESS || !isShared)
        {
            return given;
        }
        var role = RoleOf(session);
        var body = given.Body ?? new();
        foreach (var (feature, add) in additions?.Where(addition => failed?.Contains(addition.Feature) != true) ?? [])
        {
            try
            {
                add(role, body);
            }
            catch (Exception fault) when (fault is not (Refusal or SqliteException))
            {
                failed?.Add(feature);
                throw;
            }
        }
        StartData.Complete(command, body);
        return body;
    }

    public void Tell(Deed deed)
    {
        if (!_hearersOf.TryGetValue(deed.GetType(), out var hearers))
        {
            _hearersOf.Add(deed.GetType(), hearers = [.. _hearers.Where(hearer => hearer.Deed.IsInstanceOfType(deed)).Select(hearer => hearer.Hear)]);
        }
        Array.ForEach(hearers, hear => hear(deed));
    }

    public (Type Type, Action<Owner, object> Keep) KeeperOf(string appointment) => _appointments.TryGetValue(appointment, out var keeper)
        ? keeper : throw new InvalidOperationException($"no method is marked [Due] for the appointment \"{appointment}\"");

    /// <summary>The client bears this refusal in silence: it asks for much during the prologue, before there is a hero.</summary>
    private static Role RoleOf(Session session) => session.Role.OrRefuse(CS_ERRNO.ERRNO_NO_CREATE_USER);

    private Feature Make(Type type) =>
        (Feature)(type.GetConstructor([typeof(World)]) is { } withWorld ? withWorld.Invoke([_world]) : Activator.CreateInstance(type)!);

    private void Register(Feature feature, MethodInfo method, Attribute mark)
    {
        var call = MethodInvoker.Create(method);
        var parameters = method.GetParameters();
        switch (mark)
        {
            case AnswersAttribute { Command: var command }:
                var wantsSession = parameters[0].ParameterType == typeof(Session);
                var pick = parameters.Length > 1 ? Picker(command, parameters[1].ParameterType) : null;
                Once(_answers.TryAdd((int)command, (session, request) =>
                {
                    object who = wantsSession ? session : RoleOf(session);
                    return (pick == null ? call.Invoke(feature, who) : call.Invoke(feature, who, pick(request).OrRefuse())) switch
                    {
                        null => Answer.Done,
                        SCPackageBody body => body,
                        CS_ERRNO error => error,
                        var answer => (Answer)answer,
                    };
                }));
                break;
            case AddsToAttribute { Command: var command }:
                _additions.TryAdd((int)command, []);
                _additions[(int)command].Add((feature, (role, body) => call.Invoke(feature, role, body)));
                break;
            case HearsAttribute:
                _hearers.Add((parameters[0].ParameterType, deed => call.Invoke(feature, deed)));
                break;
            case ResidentHearsAttribute { Command: var command }:
                ResidentHearers[command] = ResidentHearers.GetValueOrDefault(command) + ((role, push) => call.Invoke(feature, role, push));
                break;
            case DueAttribute:
                var type = parameters[1].ParameterType;
                Once(_appointments.TryAdd(StateFormat.NameOf(type), (type, (owner, what) => call.Invoke(feature, owner, what))));
                break;
            case GmAttribute command:
                Once(GmCommands.TryAdd(command.Name, new(command, feature, method)));
                break;
        }

        void Once(bool isFirst)
        {
            if (!isFirst)
            {
                throw new InvalidOperationException($"{feature.GetType().Name}.{method.Name} does what another method does already");
            }
        }
    }

    /// <summary>What finds a record of this class in the command's request.</summary>
    private Func<CSPackageBody, object?> Picker(CS_CMD command, Type record)
    {
        if (record == typeof(CSPackageBody))
        {
            return static request => request;
        }
        var fields = Array.FindAll(typeof(CSPackageBody).GetProperties(), field => field.PropertyType == record);
        if (fields.Length > 1)
        {
            fields = Array.FindAll(fields, field => CommandCatalog.Find((int)command)?.Request.Contains(field.Name) == true);
        }
        return fields is [var only] ? (Fields[(int)command] = only).GetValue
            : throw new InvalidOperationException($"it is not clear which field of a request {command} holds its {record.Name}: take the whole body");
    }
}
