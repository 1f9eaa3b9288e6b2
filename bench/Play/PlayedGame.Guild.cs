/*
 * Brings the hero into a guild of 100 and times the opening of each of the panel's four tabs. The
 * commands take effect later, so an Until after them waits for the state that the next step relies
 * on.
 */
using Client;

namespace Bench;

internal sealed partial class PlayedGame
{
    /// <summary>Aim: with 100 members each tab of the guild's panel opens in under 50 ms.</summary>
    private void OpenGuild()
    {
        const int Members = 100;
        var (guilds, windows) = (GuildSys.Instance, TarvoWindowMgr.Instance!);
        GmCommands.Send("level 30");
        Until(() => CAccMgr.Instance.Level >= 30);
        Frames(60);
        // A hero who already has a guild keeps it; otherwise the items are granted first and the
        // guild is founded.
        if (!guilds.CheckHasJoinGuild())
        {
            GmCommands.Send("item 100030 5000");
            guilds.SendCreateGuild("Benchers", GuildSys.Alone, null);
            Until(() => guilds.getGuildInfo() != null);
        }
        GmCommands.Send("guild 10");
        GmCommands.Send($"guildmates {Members}");
        Until(() => guilds.GetMyGuildMemberList().Count == Members);
        windows.ReturnToMainCity();
        Frames(120);
        // Three rounds, because the first opening also pays for compiling; the later ones show the
        // lasting cost.
        for (var time = 1; time <= 3; time++)
        {
            for (var tab = 0; tab < 4; tab++)
            {
                var (before, compiling) = (FrameMeter.Now(), System.Runtime.JitInfo.GetCompilationTime(currentThread: true));
                windows.SetWindowStatus(TarvoWindowEnum.guild_menu_ui_window, true, tab);
                // The window's first frame belongs to the time measured, the 30 frames after it do
                // not.
                Frames(1);
                var compiled = (System.Runtime.JitInfo.GetCompilationTime(currentThread: true) - compiling).TotalMilliseconds;
                Console.WriteLine($"  tab {tab} no. {time}: {FrameMeter.Now() - before:0.0} ms, {compiled:0.0} of it to compile");
                Frames(30);
                windows.SetWindowStatus(TarvoWindowEnum.guild_menu_ui_window, false);
                Frames(30);
            }
        }
    }
}
