namespace Client.Tests;

public sealed class PreviewTests(ClientFixture client) : TownTests(client)
{
    [Fact]
    public void The_look_that_was_asked_for_last_is_shown_and_a_couple_takes_its_place()
    {
        Enter("new");
        var window = Open(TarvoWindowEnum.packsack_main_ui_window, 2);
        Until(() => Showing("heroPrefabRoot/Player") != null);
        var (view, root) = (Showing("PlayerControl")!.Get<Player3DView>()!, Showing("heroPrefabRoot")!);

        // The first must be loaded, the second is at hand.
        view.m_isAddWeaponAnim = false;
        view.InitPlayer(null, "female_jinjia", Sex.Female, default, null, window, true, 0, 2, 0, "");
        view.InitPlayer(null, "", Sex.None, default, null, window, true, 0, 0.5f, 0, "");
        Settle();
        Assert.Equal(0.5f, Assert.Single(root.Children).LocalScale.X);
        // Assets are read one a frame, behind whatever the town still waits for.
        Until(() => root.FindDeep("weaponNodeRight")!.ChildCount == 1);

        void ShowCouple(string bride) => view.InitPlayerCouple("male_xiake", Sex.Male, bride, Sex.Female, default, window, true, 0, 1);
        ShowCouple("female_xiake");
        ShowCouple("female_shusheng");
        Until(() => root.ChildCount == 2);
        Assert.Equal(["Player1", "Player2"], root.Children.Select(model => model.Name).Order());
        Node[] both = [.. root.Children];
        ShowCouple("female_shusheng");
        Assert.Equal(both, root.Children);
    }

    [Fact]
    public void Who_is_shown_next_faces_the_player_however_the_last_one_was_turned()
    {
        Node stand = new("stand");
        var drag = stand.Add<CDragRotate>();
        void Show() => drag.Init(stand, null, false, Sex.None, false, null, "");
        Show();
        stand.LocalAngles = new(0, 90, 0);
        // A coin comes, and the same figure is shown anew.
        Show();
        Assert.Equal(90, stand.LocalAngles.Y, 0.01f);
        drag.Enabled = false;
        Assert.Equal(0, stand.LocalAngles.Y, 0.01f);
        stand.Destroy();
    }
}
