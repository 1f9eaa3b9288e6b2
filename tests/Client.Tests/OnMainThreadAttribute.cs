using System.Reflection;
using Engine;
using Xunit.v3;

namespace Client.Tests;

/// <summary>The runner takes another thread when it likes; for the client the main thread is the one that ran the last frame.</summary>
public sealed class OnMainThreadAttribute : BeforeAfterTestAttribute
{
    public override void Before(MethodInfo methodUnderTest, IXunitTest test) => GameLoop.Tick(0);
}
