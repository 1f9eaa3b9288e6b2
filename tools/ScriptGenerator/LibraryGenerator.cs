/*
 * Generates the bridge between Lua scripts and C# classes marked with the attribute. Initialize
 * turns each marked class into a Library, which holds the finished source from Write, and adds one
 * more source that registers them all. Write collects the public static members and emits the
 * registration and one native callback for each method name, besides three for calling the table
 * and for reading and writing its fields. Function wraps each callback, Body picks the overload,
 * and Read, Test and Push give the code for single values, all led by Kind.
 */
using System.Collections.Generic;
using System.Linq;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace ScriptGenerator;

/// <summary>
/// Makes the functions through which scripts reach the public static members of classes marked [ScriptLibrary]: one for each name, which picks the
/// form by the number and kinds of the arguments, converts them and turns an exception into an error of the script. Of two forms that differ in
/// whole numbers and fractions alone, a whole number of the script picks the first. The enumerations that the members use are registered too.
/// </summary>
[Generator]
public sealed class LibraryGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var libraries = context.SyntaxProvider.ForAttributeWithMetadataName(
            "Client.ScriptLibraryAttribute",
            static (_, _) => true,
            static (found, _) =>
            {
                var type = (INamedTypeSymbol)found.TargetSymbol;
                // The attribute's argument is the name for scripts; without one, or with an empty
                // one, the class name serves.
                var given = found.Attributes[0].ConstructorArguments.FirstOrDefault().Value as string;
                // Only strings leave this step. They can be compared between runs, which symbols
                // of different compilations can't.
                return new Library(type.Name, string.IsNullOrEmpty(given) ? type.Name : given!, Write(type));
            });
        // Source names must differ within a generator, so marked classes need different simple
        // names, whatever their namespaces.
        context.RegisterSourceOutput(libraries, static (output, library) =>
            output.AddSource(library.Class + ".Script.g.cs", SourceText.From(library.Source, Encoding.UTF8)));
        // Collect waits for all libraries. Sorting by name keeps the source the same in whatever
        // order they were found.
        context.RegisterSourceOutput(libraries.Collect(), static (output, all) => output.AddSource("ScriptLibraries.g.cs", SourceText.From($$"""
            namespace Client;

            /// <summary>Everything that scripts may call by name.</summary>
            internal static class ScriptLibraries
            {
                public static void Register(LuaScriptMgr machine)
                {
            {{string.Concat(all.OrderBy(library => library.Name).Select(library => $"        {library.Class}Script.Register(machine, \"{library.Name}\");\n"))}}    }
            }

            """, Encoding.UTF8)));
    }

    private static string Write(INamedTypeSymbol type)
    {
        // Base classes are included because GetMembers gives only what a type declares itself.
        var members = Lineage(type).SelectMany(ancestor => ancestor.GetMembers())
            .Where(member => member is { IsStatic: true, DeclaredAccessibility: Accessibility.Public }).ToList();
        // Ordinary leaves out accessors and operators. Generic methods and those with ref, out or
        // in parameters are left out too. Overloads end up in one group, which becomes one
        // function.
        var names = members.OfType<IMethodSymbol>().Where(method => method.MethodKind == MethodKind.Ordinary && !method.IsGenericMethod
                && method.Parameters.All(parameter => parameter.RefKind == RefKind.None))
            .GroupBy(method => method.Name).ToList();
        var fields = members.Where(member => member is IPropertySymbol or IFieldSymbol).ToList();
        var code = new StringBuilder();
        code.Append($$"""
            #nullable enable
            using System.Runtime.CompilerServices;
            using System.Runtime.InteropServices;

            namespace Client;

            internal static unsafe class {{type.Name}}Script
            {
                public static void Register(LuaScriptMgr machine, string name)
                {
                    var state = machine.lua;
                    LuaApi.lua_createtable(state, 0, {{names.Count}});

            """);
        // The C# callback has an underscore after its name, while scripts see the plain one.
        foreach (var name in names)
        {
            code.Append($"        Add(state, \"{name.Key}\", &{name.Key}_);\n");
        }
        // Parameters, return values and fields all count, and an array counts by its elements.
        // Distinct keeps a type from being registered twice.
        var enums = names.SelectMany(forms => forms).SelectMany(form => form.Parameters.Select(parameter => parameter.Type).Append(form.ReturnType))
            .Concat(fields.Select(TypeOf)).Select(used => used is IArrayTypeSymbol array ? array.ElementType : used)
            .Where(used => used.TypeKind == TypeKind.Enum).Select(Name).Distinct();
        foreach (var used in enums)
        {
            code.Append($"        machine.RegisterEnum(typeof({used}));\n");
        }
        // The second table becomes the metatable of the first, and lua_setmetatable takes it off
        // the stack. Lua asks __index and __newindex only for names that the table itself lacks,
        // so methods are found without Read__.
        code.Append("""
                    LuaApi.lua_createtable(state, 0, 3);
                    Add(state, "__call", &Make__);
                    Add(state, "__index", &Read__);
                    Add(state, "__newindex", &Write__);
                    LuaApi.lua_setmetatable(state, -2);
                    machine.SetGlobal(name);
                }

                private static void Add(nint state, string name, delegate* unmanaged[Cdecl]<nint, int> function)
                {
                    LuaApi.lua_pushcclosure(state, (nint)function, 0);
                    LuaStack.SetField(state, name);
                }


            """);
        Function(code, "Make__", body =>
        {
            // Static methods called New serve as the constructor, so that a script can call the
            // library like a function. They also stay reachable as "New".
            if (names.Find(name => name.Key == "New") is { } makers)
            {
                // The table that was called is no argument.
                body.Append("            LuaApi.lua_rotate(s, 1, -1);\n            LuaApi.lua_settop(s, -2);\n");
                Body(body, type.Name, makers.Key, makers.ToList());
            }
            else
            {
                body.Append($"            throw new LuaException(\"{type.Name} class does not have a constructor function\");\n");
            }
        });
        // Lua passes the table as argument 1 and the name as argument 2. An unknown name returns
        // no value, which the script sees as nil.
        Function(code, "Read__", body =>
        {
            body.Append("            switch (LuaArgument.String(s, 2))\n            {\n");
            foreach (var field in fields.Where(field => field is not IPropertySymbol { IsWriteOnly: true }))
            {
                body.Append($"                case \"{field.Name}\": {Push(TypeOf(field), $"{type.Name}.{field.Name}")} return 1;\n");
            }
            body.Append("                default: return 0;\n            }\n");
        });
        Function(code, "Write__", body =>
        {
            body.Append("            switch (LuaArgument.String(s, 2))\n            {\n");
            // Only what C# code outside the class could set gets a case: a private setter, a
            // readonly field or a constant falls to the error. The new value is argument 3.
            foreach (var field in fields.Where(field =>
                field is IPropertySymbol { SetMethod.DeclaredAccessibility: Accessibility.Public } or IFieldSymbol { IsReadOnly: false, IsConst: false }))
            {
                body.Append($"                case \"{field.Name}\": {type.Name}.{field.Name} = {Read(TypeOf(field), 3)}; return 0;\n");
            }
            body.Append($"                default: throw new LuaException(\"{type.Name} has no such field that can be set\");\n            }}\n");
        });
        foreach (var name in names)
        {
            Function(code, name.Key + "_", body => Body(body, type.Name, name.Key, name.ToList()));
        }
        return code.Append("}\n").ToString();
    }

    /// <summary>The class and its bases, from which it has the system's Instance.</summary>
    private static IEnumerable<INamedTypeSymbol> Lineage(INamedTypeSymbol type)
    {
        // System.Object has a SpecialType of its own, so the walk ends before it and Equals or
        // ReferenceEquals don't reach the scripts.
        for (var ancestor = type; ancestor is { SpecialType: SpecialType.None }; ancestor = ancestor.BaseType)
        {
            yield return ancestor;
        }
    }

    /// <summary>
    /// Writes the frame of a callback with the signature of a Lua C function: it takes the state
    /// and returns the number of results. No exception may cross into native code, so everything is
    /// caught and handed to LuaRaise.
    /// </summary>
    private static void Function(StringBuilder code, string name, System.Action<StringBuilder> body)
    {
        code.Append($$"""
                [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
                private static int {{name}}(nint s)
                {
                    try
                    {

            """);
        body(code);
        code.Append("""
                    }
                    catch (System.Exception fault)
                    {
                        return LuaRaise.From(s, fault);
                    }
                }


            """);
    }

    /// <summary>
    /// Writes a switch over the number of arguments, with the forms that can take that number
    /// tested in turn. Arguments count from 1 on the Lua stack, so the caller must have removed
    /// anything that stands before them.
    /// </summary>
    private static void Body(StringBuilder code, string type, string name, List<IMethodSymbol> forms)
    {
        code.Append($"            switch (LuaArgument.Count(s, {forms.Max(form => form.Parameters.Length)}))\n            {{\n");
        // A form stands under each count from which on all its parameters are optional. Move(int
        // x, int y = 0) gets the cases 1 and 2, but not 0. In case 1 the call passes x alone and
        // the C# compiler fills in y.
        var byCount = forms
            .SelectMany(form => Enumerable.Range(0, form.Parameters.Length + 1)
                .Where(count => form.Parameters.Skip(count).All(parameter => parameter.IsOptional))
                .Select(count => (Form: form, Count: count)))
            .GroupBy(entry => entry.Count).OrderBy(group => group.Key);
        foreach (var group in byCount)
        {
            // A form with exactly so many parameters goes before one that could have more.
            var choices = group.OrderBy(entry => entry.Form.Parameters.Length).ThenBy(entry => entry.Form.Parameters.Count(IsFraction)).ToList();
            code.Append($"                case {group.Key}:\n");
            for (var i = 0; i < choices.Count; i++)
            {
                var parameters = choices[i].Form.Parameters.Take(group.Key).ToList();
                // A whole-number parameter gets the stricter test only if another form has a
                // fraction in the same place. With Set(int) and Set(float), 3 passes IsWhole and
                // goes to the first; 2.5 fails it and goes to the second through IsNumber.
                var tests =
                    parameters.Select((parameter, at) => Kind(parameter.Type) is "int" or "long" && choices.Any(other => IsFraction(other.Form.Parameters[at]))
                    ? $"LuaArgument.IsWhole(s, {at + 1})"
                    : Test(parameter.Type, at + 1)).Where(test => test.Length > 0).ToList();
                // A single form is called without tests, and its arguments go straight to the
                // conversions.
                if (choices.Count > 1 && tests.Count > 0)
                {
                    code.Append($"                    if ({string.Join(" && ", tests)})\n    ");
                }
                else if (i < choices.Count - 1)
                {
                    // A form without tests would take every call and hide those after it, so it is
                    // written only when it comes last.
                    continue;
                }
                var call = $"{type}.{name}({string.Join(", ", parameters.Select((parameter, at) => Read(parameter.Type, at + 1)))})";
                // The callback returns the number of values pushed: 0 for void, else 1.
                code.Append(choices[i].Form.ReturnsVoid
                    ? $"                    {{ {call}; return 0; }}\n"
                    : $"                    {{ {Push(choices[i].Form.ReturnType, call)} return 1; }}\n");
            }
            // If the last form has a test, control can reach the end of the case, which C# doesn't
            // allow without a break. If it has none, its block always returns and a break could
            // never be reached.
            if (choices.Count > 1 && choices.Last().Form.Parameters.Take(group.Key).Any(parameter => Test(parameter.Type, 1).Length > 0))
            {
                code.Append("                    break;\n");
            }
        }
        // Reached by a count without a case, or when all tests of a case have failed.
        code.Append($"            }}\n            throw new LuaException(\"no form of {type}.{name} takes these arguments\");\n");
    }

    private static bool IsFraction(IParameterSymbol parameter) => Kind(parameter.Type) is "float" or "double";

    /// <summary>
    /// True for types written with a question mark, such as string?; for these nil is a proper
    /// argument.
    /// </summary>
    private static bool MayBeNone(ITypeSymbol type) => type.NullableAnnotation == NullableAnnotation.Annotated;

    private static string Needed(ITypeSymbol type, int index, string read) => MayBeNone(type) ? read : $"LuaArgument.Needed({read}, s, {index})";

    private static ITypeSymbol TypeOf(ISymbol member) => member is IPropertySymbol property ? property.Type : ((IFieldSymbol)member).Type;

    /// <summary>
    /// The casts choose the overload of LuaStack.Push: enumerations go as long, float as double,
    /// and whatever has no kind of its own as object.
    /// </summary>
    private static string Push(ITypeSymbol type, string value) => type.TypeKind == TypeKind.Enum
        ? $"LuaStack.Push(s, (long){value});"
        : Kind(type) is "int" or "long" or "bool" or "string" or "bytes" ? $"LuaStack.Push(s, {value});"
        : Kind(type) is "float" or "double" ? $"LuaStack.Push(s, (double){value});"
        : $"LuaStack.Push(s, (object?){value});";

    /// <summary>
    /// The cast to the type's name is needed because a kind covers several types: byte and short
    /// are both read by LuaArgument.Int, uint by Long. A nullable value gives null for nil before
    /// any conversion is tried.
    /// </summary>
    private static string Read(ITypeSymbol type, int index) => Kind(type) switch
    {
        "int" => $"({Name(type)})LuaArgument.Int(s, {index})",
        "long" => $"({Name(type)})LuaArgument.Long(s, {index})",
        "float" => $"LuaArgument.Float(s, {index})",
        "double" => $"LuaArgument.Double(s, {index})",
        "bool" => $"LuaArgument.Bool(s, {index})",
        "string" => MayBeNone(type) ? $"LuaArgument.StringOrNone(s, {index})" : $"LuaArgument.String(s, {index})",
        "value" => (MayBeNone(type) ? $"LuaArgument.IsNil(s, {index}) ? null : " : "") + $"LuaArgument.Value<{Name(type)}>(s, {index})",
        "bytes" => $"LuaArgument.Bytes(s, {index})",
        "texts" => $"LuaArgument.Strings(s, {index})",
        "any" => Needed(type, index, $"LuaArgument.Any(s, {index})"),
        "function" => $"LuaArgument.Function(s, {index})",
        "table" => Needed(type, index, $"LuaArgument.Table(s, {index})"),
        "enum" => $"({Name(type)})LuaArgument.Int(s, {index})",
        "callback" => Needed(type, index, $"LuaArgument.Callback<{Name(type)}>(s, {index})"),
        _ => Needed(type, index, $"LuaArgument.Object<{Name(type)}>(s, {index})"),
    };

    /// <summary>What tells forms with the same number of arguments apart; nothing for types that take any value.</summary>
    private static string Test(ITypeSymbol type, int index) => Kind(type) switch
    {
        "int" or "long" or "float" or "double" or "enum" => $"LuaArgument.IsNumber(s, {index})",
        "bool" => $"LuaArgument.IsBool(s, {index})",
        "string" or "bytes" => OrNone(type, index, $"LuaArgument.IsString(s, {index})"),
        "function" => $"LuaArgument.IsFunction(s, {index})",
        "callback" => $"(LuaArgument.IsFunction(s, {index}) || LuaArgument.IsObject<{Name(type)}>(s, {index}))",
        "table" => OrNone(type, index, $"LuaArgument.IsTable(s, {index})"),
        "value" => OrNone(type, index, $"LuaArgument.IsValue<{Name(type)}>(s, {index})"),
        "any" or "texts" => "",
        _ => $"LuaArgument.IsObject<{Name(type)}>(s, {index})",
    };

    /// <summary>
    /// Lets nil pass the test where the parameter may be null, so that the form isn't ruled out by
    /// it.
    /// </summary>
    private static string OrNone(ITypeSymbol type, int index, string test) => MayBeNone(type) ? $"({test} || LuaArgument.IsNil(s, {index}))" : test;

    /// <summary>
    /// Sorts types into the kinds by which Read, Test and Push choose their code. Built-in types go
    /// first, then the order of the inner arms matters: arrays of bytes and strings must stand
    /// before the arm for all arrays. uint counts as "long" because int can't hold its upper half;
    /// ulong has no arm of its own and becomes a "value".
    /// </summary>
    private static string Kind(ITypeSymbol type) => type.SpecialType switch
    {
        SpecialType.System_Int32 or SpecialType.System_Int16 or SpecialType.System_Byte => "int",
        SpecialType.System_Int64 or SpecialType.System_UInt32 => "long",
        SpecialType.System_Single => "float",
        SpecialType.System_Double => "double",
        SpecialType.System_Boolean => "bool",
        SpecialType.System_String => "string",
        SpecialType.System_Object => "any",
        _ => type switch
        {
            { TypeKind: TypeKind.Enum } => "enum",
            { TypeKind: TypeKind.Delegate } => "callback",
            IArrayTypeSymbol { ElementType.SpecialType: SpecialType.System_Byte } => "bytes",
            IArrayTypeSymbol { ElementType.SpecialType: SpecialType.System_String } => "texts",
            { Name: "LuaFunction" } => "function",
            { Name: "LuaTable" } => "table",
            IArrayTypeSymbol or { IsValueType: true } or { Name: "List" } => "value",
            _ => "object",
        },
    };

    /// <summary>
    /// Gives the full name with global::, so the generated code needs no usings. Only the outer
    /// question mark goes: List&lt;string?&gt;? becomes
    /// global::System.Collections.Generic.List&lt;string?&gt;.
    /// </summary>
    private static string Name(ITypeSymbol type) => type.WithNullableAnnotation(NullableAnnotation.None).ToDisplayString(
        SymbolDisplayFormat.FullyQualifiedFormat.AddMiscellaneousOptions(SymbolDisplayMiscellaneousOptions.IncludeNullableReferenceTypeModifier));

    private sealed class Library(string type, string name, string source)
    {
        public string Class { get; } = type;

        public string Name { get; } = name;

        public string Source { get; } = source;

        /// <summary>
        /// The generator driver compares results of two runs with this and skips the output when
        /// they are equal. Class needs no comparison, as the source contains it.
        /// </summary>
        public override bool Equals(object? other) => other is Library library && library.Name == Name && library.Source == Source;

        /// <summary>
        /// Equal libraries have equal sources, so the source alone is enough.
        /// </summary>
        public override int GetHashCode() => Source.GetHashCode();
    }
}
