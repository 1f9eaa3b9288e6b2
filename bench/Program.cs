using Bench;
using BenchmarkDotNet.Columns;
using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Running;
using BenchmarkDotNet.Toolchains.InProcess.Emit;
using Game;

// "dotnet run -c Release --project bench" asks what to measure; "-- --filter *" measures everything; "-- play" plays the game itself.
switch (args)
{
    case [GameServers.Serve, var data, var content, ..]:
        Server.ServerProcess.Run(data, content, isDeveloper: true);
        break;
    case ["play", .. var parts]:
        PlayedGame.Run(parts);
        break;
    default:
        BenchmarkSwitcher.FromAssembly(typeof(PlayedGame).Assembly).Run(args, DefaultConfig.Instance
            .AddJob(Job.ShortRun.WithWarmupCount(12).WithToolchain(InProcessEmitToolchain.Instance))
            .AddColumn(StatisticColumn.Median)
            .WithOption(ConfigOptions.DisableLogFile, true));
        break;
}
