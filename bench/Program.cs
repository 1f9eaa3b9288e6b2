using BenchmarkDotNet.Running;

// bench --filter '*Widgets*' runs some, without arguments it asks which.
BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
