/*
 * Builds delegates of any type around script functions. Wrap has Make compile a maker the first
 * time a delegate type is asked for, and takes it from the dictionary afterwards. The delegate
 * boxes its arguments and hands them to Run, which calls the script and fits the first result to
 * the return type.
 */
using System.Linq.Expressions;

namespace Client;

/// <summary>Lets functions of scripts stand where the client expects a callback, of whatever signature.</summary>
internal static class ScriptCallbacks
{
    private static readonly Dictionary<Type, Func<LuaFunction, Delegate>> s_makers = [];

    public static Delegate Wrap(LuaFunction function, Type type)
    {
        if (!s_makers.TryGetValue(type, out var make))
        {
            s_makers.Add(type, make = Make(type));
        }
        return make(function);
    }

    /// <summary>The first result of a script as a condition's answer.</summary>
    private static object? Run(LuaFunction function, Type result, object?[] arguments)
    {
        var answers = function.Call(arguments);
        // A script that returns nothing answers null, which Fit turns into false for a bool.
        return result == typeof(void) ? null : ScriptMembers.Fit(answers.FirstOrDefault(), result);
    }

    /// <summary>
    /// For Func&lt;int, bool&gt; this compiles: function =&gt; (int p) =&gt; (bool)Run(function,
    /// typeof(bool), new object[] { p }).
    /// </summary>
    private static Func<LuaFunction, Delegate> Make(Type type)
    {
        var signature = type.GetMethod("Invoke")!;
        var function = Expression.Parameter(typeof(LuaFunction));
        var parameters = Array.ConvertAll(signature.GetParameters(), parameter => Expression.Parameter(parameter.ParameterType));
        Expression call = Expression.Call(
            typeof(ScriptCallbacks), nameof(Run), null, function, Expression.Constant(signature.ReturnType),
            Expression.NewArrayInit(typeof(object), parameters.Select(parameter => Expression.Convert(parameter, typeof(object)))));
        // Run returns object, so the result must be unboxed to match the delegate's signature.
        call = signature.ReturnType == typeof(void) ? call : Expression.Convert(call, signature.ReturnType);
        return Expression.Lambda<Func<LuaFunction, Delegate>>(Expression.Convert(Expression.Lambda(type, call, parameters), typeof(Delegate)),
            function).Compile();
    }
}
