/*
 * Tests the loader of game tables against small files in a temporary folder, with one subfolder
 * for shipped and one for updated tables. Save encodes rows the way the loader reads them, and raw
 * bytes make the damaged files. Tables that were read stay in the loader until they are unloaded
 * or removed. The map test adds its tables directly, and the last test checks the filling in of
 * texts.
 */
using Client;

namespace Client.Tests;

public sealed class TableLoaderTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("tables").FullName;
    private readonly TableLoader _loader;

    public TableLoaderTests()
    {
        Directory.CreateDirectory(_folder + "/shipped/Table");
        Directory.CreateDirectory(_folder + "/updated/Table");
        _loader = new(_folder + "/shipped", _folder + "/updated");
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Finds_rows_by_their_keys()
    {
        Assert.Null(_loader.GetEntry<ResTextList>(7));
        Save("shipped", new ResTextList { list = { Text(7, "old"), Text(8, "eight"), Text(7, "new") } });
        Assert.Equal("new", _loader.Find<ResText>(7)?.text);
        // An int and a double of the same value find the same row, while a long finds none.
        Assert.Same(_loader.GetEntry<ResTextList>(7), _loader.GetEntry<ResTextList>(7.0));
        Assert.Null(_loader.GetEntry<ResTextList>(7L));
        // Of the two rows with key 7 the later one wins, but it takes the place of the first.
        Assert.Equal(["new", "eight"], _loader.All<ResText>().Select(r => r.text));
        Assert.Equal([7.0, 8.0], _loader.GetTable<ResTextList>()!.Keys);

        Save("shipped", new ResWeaponList { list = { new() { ID = new(5, 2) } } });
        Assert.NotNull(_loader.Find<ResWeapon>(new WeaponId(5, 2)));
        Assert.Null(_loader.Find<ResWeapon>(new WeaponId(2, 5)));
    }

    [Fact]
    public void Updated_tables_go_first_unless_damaged()
    {
        Logged.Expect("is damaged");
        Save("shipped", new ResTextList { list = { Text(1, "shipped") } });
        Save("updated", new ResTextList { list = { Text(1, "updated") } });
        Assert.Equal("updated", _loader.Find<ResText>(1)?.text);

        // Without this the rows read before would answer and the damaged file would not be read.
        _loader.UnLoadAllTable();
        File.WriteAllBytes(_folder + "/updated/" + TableFile.Name(typeof(ResTextList)), [0, 0, 0, 9, 1, 2, 3]);
        Assert.Equal("shipped", _loader.Find<ResText>(1)?.text);
    }

    [Fact]
    public void One_damaged_table_does_not_stop_the_start()
    {
        Logged.Expect("reading ResConstantList");
        File.WriteAllBytes(_folder + "/shipped/" + TableFile.Name(typeof(ResConstantList)), [1]);
        File.WriteAllBytes(_folder + "/shipped/" + TableFile.Name(typeof(ResReviveList)), []);
        _loader.FirstPreLoad();
        _loader.LoadAllTable();
        Assert.True(_loader.m_preloadTable);
        // An empty file is a table without rows. The damaged one lets the preload pass but throws
        // when it is asked for.
        Assert.Equal(0, _loader.GetTable<ResReviveList>()?.Count);
        Assert.Throws<WireException>(() => _loader.GetTable<ResConstantList>());
    }

    [Fact]
    public void Maps_group_rows_by_their_properties()
    {
        // A map can be declared before its table is there; AddTable fills it, grouped by
        // NeedWeapon and then by Key. Weapon 1 with "A" holds rows 1 and 4, hence the count of 2.
        _loader.GenMap<ResComBoList>("weapon_key_map", "NeedWeapon", "Key");
        Assert.Null(_loader.GetListFromMap("weapon_key_map", 1, "A"));
        _loader.AddTable(new ResComBoList { list = { Combo(1, 1, "A"), Combo(2, 2, "A"), Combo(3, 1, "B"), Combo(4, 1, "A") } });
        Assert.Equal(2, _loader.GetListFromMap("weapon_key_map", 1, "A")?.Count);
        Assert.Equal(3, ((ResCombo)_loader.GetEntryFromMap("weapon_key_map", 1, "B")!).ID.ID);
        Assert.Equal([1, 2], _loader.GetKeysFromMap("weapon_key_map", null)!);
        Assert.Equal(["A", "B"], _loader.GetKeysFromMap("weapon_key_map", 1)!);
        Assert.Null(_loader.GetKeysFromMap("weapon_key_map", 9));

        // Removing the table empties the map but keeps its definition, so the next table fills it
        // again, here with the single weapon 3.
        _loader.RemoveTable<ResComBoList>();
        Assert.Null(_loader.GetEntryFromMap("weapon_key_map", 1, "B"));
        _loader.AddTable(new ResComBoList { list = { Combo(5, 3, "A") } });
        Assert.Equal([3], _loader.GetKeysFromMap("weapon_key_map")!);
        _loader.UnloadTable<ResComBoList>();
        Assert.Null(_loader.GetKeysFromMap("weapon_key_map"));
        Assert.Throws<ArgumentException>(() =>
        {
            _loader.AddTable(new ResComBoList());
            // The field name is checked even though the table has no rows.
            _loader.GenMap<ResComBoList>("wrong", "NoSuchField");
        });
    }

    [Fact]
    public void Texts_take_their_arguments()
    {
        Assert.Equal("a then b, a", TextData.GetText("#STR0# then #STR1#, #STR0#", "a", "b"));
        Assert.Equal("x #STR1#", TextData.GetText("#STR0# #STR1#", ["x"]));
        Assert.Equal("<>", TextData.GetText("<#STR0#>", [null]));
        // Only a 1 that stands alone makes the singular: 21, 1.1 and Level1 take the plural.
        Assert.Equal("1 day, 21 days, 1.1 days, Level1 days", TextData.GetText("#STR0# day(s), 2#STR0# day(s), 1.#STR0# day(s), Level#STR0# day(s)", ["1"]));
        // Other words may stand between the number and its noun; in "1 of 3 days" the nearer
        // number decides.
        Assert.Equal("1 name deed, 2 name deeds, 1 of 3 days", TextData.GetText("1 name deed(s), 2 name deed(s), 1 of 3 day(s)"));
        // Arguments go in as they are: a "(s)" or a placeholder inside one is not worked on again.
        Assert.Equal("Hero(s) and #STR0# wait 2 days", TextData.GetText("#STR0# and #STR1# wait #STR2# day(s)", "Hero(s)", "#STR0#", "2"));
        Assert.Equal("[NO LABEL]-5", TextData.GetText(-5));
    }

    private static ResText Text(int id, string text) => new() { ID = id, text = text };

    private static ResCombo Combo(int id, int weapon, string key) => new() { ID = new(id, 0), NeedWeapon = weapon, Key = key };

    /// <summary>
    /// Names the file by the run-time type, as the parameter has only the base type. WriteAllBytes
    /// makes no folders, so they must exist already.
    /// </summary>
    private void Save(string folder, WireRecord container) =>
        File.WriteAllBytes($"{_folder}/{folder}/{TableFile.Name(container.GetType())}", TableFile.Encode(container, NetCrypte.ForFiles()));
}
