/*
 * Checks the client's mailbox, from the text of a letter to its expiry. One test calls the
 * placeholder filling directly; the others sign in as "veteran", work the mail window and compare
 * it with the state of the shared CEmailSys. Letters sent with a Gm command take time to arrive,
 * so the tests wait with Until before they read a result.
 */
namespace Client.Tests;

public sealed class MailTests(ClientFixture client) : TownTests(client)
{
    /// <summary>
    /// Title and content each number their placeholders from zero, and the content goes on where
    /// the title stopped: a and b fill the title, so #STR0# in the content becomes c. With only two
    /// arguments nothing is left for the content, and both texts stay unfilled.
    /// </summary>
    [Theory]
    [InlineData("a,b,c", "a and b", "for c")]
    [InlineData("a,b", "#STR0# and #STR1#", "for #STR0#")]
    public void Each_text_of_a_letter_counts_its_own_placeholders(string arguments, string title, string content)
    {
        var filled = CEmailSys.STRToDigital(new() { title = "#STR0# and #STR1#", name = "", content = "for #STR0#" }, [.. arguments.Split(',')]);
        Assert.Equal((title, content), (filled.title, filled.content));
    }

    [Fact]
    public void A_letter_that_comes_leaves_the_other_where_one_reads()
    {
        const int NewsFromHome = 433003;
        var mailbox = CEmailSys.Instance;
        Enter("veteran");
        _world.LogicPlug.Delay = () => 2;
        TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.Email_ui_window, true);
        Until(() => Showing("EmailItem0") != null);
        // Items are named by their place in the id list, so the letter is found by its text first.
        Press($"EmailItem{mailbox.getEmailIdList().FindIndex(id => mailbox.getSingleEmailById(id)!.m_textId == NewsFromHome)}");
        var sheet = Showing("contentBg_big")!;
        // The shift makes a reset visible: a window that laid the letter out anew on arrival would
        // lose the 120.
        var place = sheet.LocalPosition += new Vector3(0, 120, 0);
        Gm($"mail 433002 {ItemIds.Gold} 7");
        Until(() => mailbox.getEmailCount() == 4);
        _client.Frames(60, 0.05);
        Assert.Equal(place, sheet.LocalPosition);
    }

    [Fact]
    public void Parcels_are_taken_plain_letters_are_read_by_looking_and_all_run_out()
    {
        Enter("veteran");
        var (mailbox, gold) = (CEmailSys.Instance, PackSys.Instance.GetMoney());
        Gm($"mail 433002 {ItemIds.Gold} 7");
        Until(() => mailbox.checkRedPoint() && mailbox.getNotReadedMail() == 4);
        TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.Email_ui_window, true);
        Until(() => Showing("txt_btn_name") != null);
        Press("btn_getAll");
        // Seven come from the letter just sent, the other 251,000 from parcels already waiting.
        Until(() => PackSys.Instance.GetMoney() == gold + 251_007);
        Until(() => !mailbox.checkRedPoint());
        Assert.Equal("News from home", TextOf("title/name"));

        // The month brings new ones.
        var last = mailbox.getEmailIdList().Max();
        Skip(TimeSpan.FromDays(31));
        Until(() => !mailbox.getEmailIdList().Exists(id => id <= last));
    }
}
