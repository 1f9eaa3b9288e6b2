using BenchmarkDotNet.Attributes;
using Client;
using Protocol;
using Protocol.Tests;
using tarvo_resource;

namespace Bench;

/// <summary>
/// The tables that are read at start, as large as those of a grown world. Should stay below 400 ms; the first time in a process
/// takes about twice as long as what is measured here.
/// </summary>
[MemoryDiagnoser]
public class TableBench
{
    private readonly string _folder = Directory.CreateTempSubdirectory("tables").FullName;

    [GlobalSetup]
    public void Setup()
    {
        Save<ResItemsList, ResItem>(5000, (row, id) => row.ID = id);
        Save<ResMonsterList, ResMonster>(2000, (row, id) => row.ID = id);
        Save<ResTextList, ResText>(20000, (row, id) => (row.ID, row.text) = (id, "A text of the usual length for #STR0#, with a break\\nin it."));
    }

    [GlobalCleanup]
    public void Cleanup() => Directory.Delete(_folder, recursive: true);

    [Benchmark]
    public int ReadStartTables()
    {
        var loader = new TableLoader(_folder, _folder + "/none");
        loader.FirstPreLoad();
        loader.LoadAllTable();
        return loader.All<ResText>().Length;
    }

    private void Save<TContainer, TRow>(int count, Action<TRow, int> setId) where TContainer : WireRecord, new() where TRow : WireRecord
    {
        var records = new RandomRecords(1);
        var container = new TContainer();
        var list = (List<TRow>)((ITableContainer)container).Rows;
        for (var id = 1; id <= count; id++)
        {
            var row = (TRow)records.Make(typeof(TRow), RandomRecords.MaxDepth - 1);
            setId(row, id);
            list.Add(row);
        }
        var path = Path.Combine(_folder, TableFile.Name(typeof(TContainer)));
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, TableFile.Encode(container, NetCrypte.ForFiles()));
    }
}
