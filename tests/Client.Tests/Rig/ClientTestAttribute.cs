using System.Reflection;
using Xunit.v3;

namespace Client.Tests;

/// <summary>What begins and ends each test of the client.</summary>
public sealed class ClientTestAttribute : BeforeAfterTestAttribute
{
    public override void Before(MethodInfo methodUnderTest, IXunitTest test)
    {
        // The runner takes another thread when it likes; for the client the main thread is the one that ran the last frame.
        GameLoop.Tick(0);
        Dice.Shared.Seed(1);
    }

    public override void After(MethodInfo methodUnderTest, IXunitTest test)
    {
        try
        {
            Logged.Check();
        }
        finally
        {
            Logged.ExpectNothing();
            (LogUIMgr.IsAutoTest, Developer.IsOn) = (true, false);
        }
    }
}
