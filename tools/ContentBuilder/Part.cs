using System.Runtime.CompilerServices;

namespace ContentBuilder;

/// <summary>Makes a part of the content, if its sources or the code that <paramref name="build"/> names have changed.</summary>
internal delegate void Part(string name, IEnumerable<string> sources, Action<Output> build, [CallerArgumentExpression(nameof(build))] string code = "");
