using ContentBuilder;
using tarvo_resource;

namespace Protocol.Tests;

public sealed class TableBuilderTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("content").FullName;

    public TableBuilderTests()
    {
        foreach (var name in new[] { "tables", "texts", "built" })
        {
            Directory.CreateDirectory(Path.Combine(_folder, name));
        }
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Writes_tables_that_readers_understand()
    {
        Source("names.txt", "# Names\nfree will | no");
        Source("texts/a.txt", "ID | text\nET_OK | Yes \\| {free will}\\nreally\\s");
        Source("tables/ResRoleList.txt", "# Levels\n@moveSpeed = 5\nID | exp | maxHP | moveSpeed\n1..3 | =10 * ID^2 | =max(exp, 50) + 1\n4 | 7 | | 6");
        Source("tables/ResReviveList.txt", "ID | revives\n1 | isUse: 1, costNum: 3; 0, 2");
        Source("tables/ResWeaponList.txt", "ID.equip | ID.level\n1..2 | 1..3");
        TableBuilder.Build(_folder, new(Path.Combine(_folder, "built"), "tables"));

        var tables = new TableFolder(Path.Combine(_folder, "built"));
        Assert.Equal("Yes | no\\nreally ", tables.Find<ResText>((int)Client.EnumText.ET_OK)?.text);
        Assert.Equal([(10, 51, 5), (40, 51, 5), (90, 91, 5), (7, 0, 6)], tables.All<Role>().Select(r => (r.exp, r.maxHP, r.moveSpeed)));
        Assert.Equal([(1, 3), (0, 0)], tables.Find<ResRevive>(1)!.revives.Select(r => (r.isUse, r.costNum)));
        Assert.Equal(2, tables.Find<ResRevive>(1)!.revives[1].freeTimes);
        Assert.Equal(6, tables.All<ResWeapon>().Length);
        Assert.Empty(tables.All<ResMonster>());
    }

    [Theory]
    [InlineData("tables/ResRoleList.txt", "ID | hp\n1 | 5", "ResRoleList.txt(1): Role has no field \"hp\"; it has ID, exp, maxHP")]
    [InlineData("tables/ResRoleList.txt", "ID | exp\n1 | 5 | 6", "ResRoleList.txt(2): 3 cells for 2 columns")]
    [InlineData("tables/ResRoleList.txt", "ID | exp\n1 | many", "ResRoleList.txt(2): exp is \"many\"; write a number")]
    [InlineData("tables/ResRoleList.txt", "ID | exp\n1 | 5\n1 | 6", "ResRoleList.txt(3): content/tables/ResRoleList.txt(2) has a row with the same ID")]
    [InlineData("tables/ResRoleList.txt", "ID\n1\n3", "add the missing rows with the ID 2")]
    [InlineData("tables/ResWeaponOfKingBoxList.txt", "ID.id | ID.box | ID.type\n1 | 2 | 3\n1 | 2 | 4",
        "(3): content/tables/ResWeaponOfKingBoxList.txt(2) has a row with the same ID")]
    [InlineData("tables/ResNPCList.txt", "ID | monsterID\n1 | 77", "ResNPCList.txt(2): ResNPC.monsterID names 77, which ResMonsterList lacks")]
    [InlineData("tables/ResTaskList.txt", "ID | completeType | param_1\n1 | 82 | 77", "row 1: it needs the monster 77 in the open, which is missing")]
    [InlineData("tables/ResTaskList.txt", "ID | completeType | param_2\n1 | 64 | 77", "row 1: it needs the plot 77")]
    [InlineData("tables/ResTaskList.txt", "ID | type | isAuto\n1..2 | 4 | 1", "row 2: the main line is broken: its pretask must be 1")]
    [InlineData("tables/ResTaskList.txt", "ID | type | isAuto | appearLevel\n1 | 4 | 1 | 2", "it needs level 2, and the rewards before it lead only to 1")]
    [InlineData("tables/ResComposeList.txt", "ID | cost\n1 | 2, 1; 9, 1\n2 | 3, 1; 1, 1; 9, 1", "row 2: it would be made of itself")]
    [InlineData("texts/a.txt", "ID | text\n1 | {dogde} +1", "a.txt(2): content/names.txt has no {dogde}")]
    [InlineData("tables/ResRoles.txt", "", "ResRoles.txt: no table has this name")]
    public void Names_file_line_and_remedy(string file, string content, string expected)
    {
        Source(file, content);
        var faults = Assert.Throws<ContentException>(() => TableBuilder.Build(_folder, new(Path.Combine(_folder, "built"), "tables")));
        Assert.Contains(expected, faults.Message);
        Assert.Empty(Directory.GetFiles(Path.Combine(_folder, "built"), "*", SearchOption.AllDirectories));
    }

    [Fact]
    public void Refuses_rewards_that_end_before_the_last_level()
    {
        Source("tables/ResRoleList.txt", "ID\n1..5");
        Source("tables/ResLevelRewardList.txt", "ID.type | ID.level\n7 | 2..3\n8 | 4..5");
        var faults = Assert.Throws<ContentException>(() => TableBuilder.Build(_folder, new(Path.Combine(_folder, "built"), "tables")));
        Assert.Equal("content/tables/ResLevelRewardList.txt(2): the type 7 pays up to the last level: add rows for 4, 5", faults.Message);
    }

    [Theory]
    [InlineData("ID | Sound\n1 | SFX/none", "1 | 1 | 1 | X |", "skill 1: there is no sound SFX/none")]
    [InlineData("ID | Effect\n1 | fx_none", "1 | 1 | 1 | X |", "skill 1: content/effects has no SkillItem/fx_none")]
    [InlineData("ID\n2", "1 | 1 | 1 | X |", "skill 1: add its row to ResSkillDisplayList")]
    [InlineData("ID\n1", "1 | 1 | 1 | X | 2\n1 | 2 | 1 | X | 1", "its chain runs in a circle")]
    [InlineData("ID\n1", "1 | 1 | 1 | 6 |", "a peerless skill needs a SceneDisappear")]
    [InlineData("ID\n1", "1 | 1 | 1 | X |", "skill 1: male_dadao has no state \"cut\"")]
    [InlineData("ID\n1", "1 | 1 | 1 | X |", "buff 7: it starts itself")]
    public void Refuses_skills_that_cannot_play(string display, string combos, string expected)
    {
        Source("tables/ResSkillList.txt", "ID | AnimName\n1 | cut");
        Source("tables/ResSkillDisplayList.txt", display);
        Source("tables/ResComBoList.txt", "ID.ID | ID.ComboID | SkillID | Key | NextSkill\n" + combos);
        Source("tables/ResItemsList.txt", "ID | type | fx\n100000 | ITEM_TYPE.TYPE_Weapon | dadao_01\n100010 | |\n100030 | |");
        Source("tables/ResItemsTypeList.txt", "ID\nITEM_TYPE.TYPE_Weapon");
        Source("tables/ResBuffList.txt", "@effecttype = 4\nID | effectmiscValue\n7 | 8\n8 | 0; 7");
        var built = Path.Combine(_folder, "built");
        TableBuilder.Build(_folder, new(built, "tables"));
        Assert.Contains(expected, Assert.Throws<InvalidDataException>(() => SkillRules.Check(built)).Message);
    }

    private void Source(string file, string content) => File.WriteAllText(Path.Combine(_folder, file), content);
}
