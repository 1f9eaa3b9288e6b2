namespace Client.Tests;

public sealed class HudTests(ClientFixture client) : TownTests(client)
{
    [Fact]
    public void A_pressed_skill_cools_down_on_its_button_and_a_number_rises_and_goes()
    {
        Enter("veteran");
        Settle();
        var button = Showing("skill1Btn")!.Get<Engine.Listener>()!;
        button.OnPress(true);
        button.OnPress(false);
        Until(() => Showing("skill1Cover/label") != null, 5);
        Until(() => Showing("skill1Cover") == null);

        var hit = new DamagePopupInfo(120, true, false, false, false, 0, false, false, false, false, false, default, 0, false);
        EventSys.Instance.AddEventNow(EEventType.UI_Msg_UpdateDamagePopup, Hero, hit);
        Assert.Equal("120", TextOf("Crit_label"));
        Until(() => Showing("Crit_label") == null, 1);
    }
}
