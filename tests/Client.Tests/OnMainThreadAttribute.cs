using System.Reflection;
using Client.Tests;
using Engine;
using Xunit.v3;

[assembly: OnMainThread]

namespace Client.Tests;

/// <summary>Tests may run on any thread, one after the other: each one's is the client's main thread.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class OnMainThreadAttribute : BeforeAfterTestAttribute
{
    public override void Before(MethodInfo methodUnderTest, IXunitTest test) => MainThread.Claim();
}
