using System.Reflection;
using Tests;
using Xunit.v3;

[assembly: NamesRunning]

namespace Tests;

/// <summary>Keeps the names of the running tests in the file TEST_RUNNING, so that one that hangs or crashes is known.</summary>
public sealed class NamesRunningAttribute : BeforeAfterTestAttribute
{
    private static readonly string? s_file = Environment.GetEnvironmentVariable("TEST_RUNNING");
    private static readonly List<string> s_names = [];

    public override void Before(MethodInfo methodUnderTest, IXunitTest test) => Change(() => s_names.Add(test.TestDisplayName));

    public override void After(MethodInfo methodUnderTest, IXunitTest test) => Change(() => s_names.Remove(test.TestDisplayName));

    private static void Change(Action change)
    {
        lock (s_names)
        {
            change();
            if (s_file != null)
            {
                File.WriteAllLines(s_file, s_names);
            }
        }
    }
}
