/*
 * Creates one instance of each concrete feature in the assembly and binds its marked methods to
 * command numbers with delegates. Carry then looks a command up, runs its answer if there is one,
 * and lets the additions fill the same body. Show, Enter, Leave and LeaveArea pass the call on to
 * all features in the order in which they were created.
 */
using System.Reflection;

namespace Server;

/// <summary>All features, and which of their methods answers which command.</summary>
internal sealed class Features
{
    /// <summary>
    /// Stands for "known, but nobody adds", and is shared, so nothing may be put into it.
    /// </summary>
    private static readonly List<Action<Role, SCPackageBody>> s_none = [];

    private readonly Dictionary<int, Func<Session, CSPackageBody, Answer>> _answers = [];
    private readonly Dictionary<int, List<Action<Role, SCPackageBody>>> _additions = [];
    private readonly List<Feature> _all = [];
    private readonly World _world;

    public Features(World world)
    {
        _world = world;
        foreach (var type in typeof(Features).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Feature)) && !type.IsAbstract))
        {
            // A feature without a constructor that takes the world makes this throw, and the whole
            // construction fails.
            var feature = (Feature)Activator.CreateInstance(type, world)!;
            _all.Add(feature);
            foreach (var method in type.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
            {
                Register(feature, method);
            }
        }
    }

    /// <summary>Carries out a request. What it has changed still waits to be stored.</summary>
    public Answer Carry(Session session, int command, CSPackageBody request)
    {
        // Null means that the command has no additions at all. A start data command without any
        // gets the empty list instead, so it still counts as known and is completed below.
        var additions = _additions.GetValueOrDefault(command) ?? (StartData.Has(command) ? s_none : null);
        if (!_answers.TryGetValue(command, out var answer) && additions == null)
        {
            _world.Log($"nobody answers command {command}");
            return CS_ERRNO.COMMON_DISPATCHER_NO_SUCH_CMD;
        }
        var given = answer?.Invoke(session, request) ?? Answer.Done;
        if (given.Error != CS_ERRNO.COMMON_SUCCESS || additions == null)
        {
            return given;
        }
        // Additions need a role, even where the answer itself took only the session.
        if (session.Role is not { } role)
        {
            return CS_ERRNO.ERRNO_ROLE_NOT_EXIST;
        }
        var body = given.Body ?? new();
        foreach (var add in additions)
        {
            add(role, body);
        }
        // This comes last because it fills only what is still null, and so leaves alone what a
        // feature has put there.
        StartData.Complete(command, body);
        return body;
    }

    /// <summary>What other players see of a role.</summary>
    public UnitDetailInfo Show(Role role)
    {
        var unit = new UnitDetailInfo { rid = role.Id, seq = role.Id, model = new() { rid = role.Id, name = role.Info.Name } };
        _all.ForEach(feature => feature.Show(role, unit));
        return unit;
    }

    public void Enter(Role role) => _all.ForEach(feature => feature.Enter(role));

    public void Leave(Role role) => _all.ForEach(feature => feature.Leave(role));

    public void LeaveArea(Role role) => _all.ForEach(feature => feature.LeaveArea(role));

    private void Register(Feature feature, MethodInfo method)
    {
        foreach (var mark in method.GetCustomAttributes<AnswersAttribute>())
        {
            Func<Session, CSPackageBody, Answer> answer;
            // A method that takes the session also runs before a role is chosen; any other is
            // wrapped so that a missing role becomes an error.
            if (method.GetParameters()[0].ParameterType == typeof(Session))
            {
                answer = method.CreateDelegate<Func<Session, CSPackageBody, Answer>>(feature);
            }
            else
            {
                var forRole = method.CreateDelegate<Func<Role, CSPackageBody, Answer>>(feature);
                answer = (session, request) => session.Role is { } role ? forRole(role, request) : CS_ERRNO.ERRNO_ROLE_NOT_EXIST;
            }
            // Add throws on a second answer to the same command, whereas additions may be many.
            _answers.Add((int)mark.Command, answer);
        }
        foreach (var mark in method.GetCustomAttributes<AddsToAttribute>())
        {
            if (!_additions.TryGetValue((int)mark.Command, out var additions))
            {
                _additions.Add((int)mark.Command, additions = []);
            }
            additions.Add(method.CreateDelegate<Action<Role, SCPackageBody>>(feature));
        }
    }
}
