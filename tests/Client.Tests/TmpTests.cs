using System.Diagnostics;
using Engine;
namespace Client.Tests;
public sealed class TmpTests(ClientFixture client) : TownTests(client)
{
    [Fact]
    public void Time()
    {
        for (var i = 0; i < 3; i++)
        {
            double Cpu() => Process.GetCurrentProcess().TotalProcessorTime.TotalMilliseconds;
            var last = Cpu(); var a = last; var f = Clock.Frame;
            Action s = () => { var n = Cpu(); if (n - last > 40) Console.Error.WriteLine($"T  frame {Clock.Frame - f} {n - last} {GameStateMgr.Instance.GetCurStateType()}"); last = n; };
            _client.Stepping += s;
            Enter("veteran");
            Console.Error.WriteLine($"T enter {Cpu() - a} frames {Clock.Frame - f}"); a = Cpu();
            _client.Stepping -= s;
            _client.Frames(3600);
            Console.Error.WriteLine($"T minute {Cpu() - a}"); a = Cpu();
            SignOut();
            Console.Error.WriteLine($"T out {Cpu() - a}"); a = Cpu();
            _world.Dispose(); _world = new(_client);
            Console.Error.WriteLine($"T world {Cpu() - a}");
        }
    }
}
