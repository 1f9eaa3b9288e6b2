namespace Client.Tests;

public sealed class AccountTests(ClientFixture client) : TownTests(client)
{
    [Fact]
    public void A_new_number_is_bound_with_the_code_from_the_letter()
    {
        const string Old = "55500001234", New = "55500009876";
        List<string> logged = [];
        Action<LogLevel, string> keep = (_, line) => logged.Add(line);
        Log.Written += keep;
        Enter("veteran");
        var code = "";
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_MAIL_NEW,
            push => code = push.body!.MailNewMailRsp!.new_mailinfo!.str_list.FirstOrDefault() ?? code);
        Open(TarvoWindowEnum.set_ui_window);
        Press("btn_bindTel");
        Until(() => Showing("label_oldNum/number") != null);
        Assert.Equal("555****1234", TextOf("label_oldNum/number"));
        Write("input_old", Old);
        Write("input_new", New);
        Press("button_check");
        Until(() => code != "" && TextOf("button_check/label").StartsWith("Again"));
        Write("input_check", code);
        Press("btn_shouji");
        Until(() => Showing("phone_ui_window") == null);

        SignOut();
        EnterAgain("veteran");
        Log.Written -= keep;
        Until(() => VipSys.Instance.BoundTelNum == "555****9876");
        Assert.DoesNotContain(logged.Concat(AnalyticsSink.Records.Select(record => $"{record}")),
            line => line.Contains(Old) || line.Contains(New) || line.Contains(code));
    }

    [Fact]
    public void The_first_rule_that_an_account_breaks_is_told()
    {
        Enter("new");
        var window = (HandleRegisterWindow)Open(TarvoWindowEnum.register_ui_window, 1);
        foreach (var (name, first, second, fault) in ((string, string, string, int)[])
            [("", "", "", 1141), ("ab", "x", "x", 1138), (new('a', 19), "x", "x", 1138), ("abc", "", "", 120007), ("abc", "x", "", 120006),
                ("ab{", "x", "x", 11)])
        {
            Write("UserName", name);
            Write("firstPassWord", first);
            Write("secPassWord", second);
            Press("bindAccBtn");
            Assert.Equal(TextData.GetText(fault), HandleErrTipsWindow.m_contentStr);
        }
        Write("UserName", "Lu_Bu.9@x-y");
        Assert.True(window.checkUserNameLegal());
    }

    [Fact]
    public void The_server_remembers_what_happened_for_the_first_time()
    {
        const int CustomEvents = 4;
        var told = "";
        Enter("new");
        foreach (var name in (string[])["FirstPay", "Pay", "Pay", "FirstPay"])
        {
            TarvoTools.CheckIfFirstTimeSeneEvent(CustomEvents, name, () => told += name + " ");
            _client.Frames(10);
        }
        Assert.Equal("FirstPay Pay ", told);
    }

    [Fact]
    public void A_small_package_offers_the_rest_for_what_it_lacks()
    {
        Enter("adept");
        var limits = ResourceAccessLimitSys.Instance;
        StreammingPackageSys.IsTestMode = true;
        try
        {
            Assert.True(limits.CheckMountAccessableAndTipIfNot(101) && limits.CheckTaskAccessableAndTipIfNot(1001270)
                && limits.CanAccessScene(MapMgr.Instance.CurrentMapID));
            Assert.Equal(("bow_05_01", "qiangdun_dun_01_01"),
                (limits.GetAccessableWeaponName("bow_05_01", 4, false), limits.GetAccessableWeaponName("none", 5, false)));
            Assert.False(limits.CheckTaskAccessableAndTipIfNot(1001271));
            Press("NoBtn");
            Assert.False(limits.CheckMountAccessableAndTipIfNot(102));
            Press("YesBtn");
            Assert.True(limits.CheckMountAccessableAndTipIfNot(102));
            StreammingPackageSys.IsTestMode = true;
            NetworkReachabilitySys.Test_WifiTo4G();
            Assert.False(StreammingPackageSys.IsStreammingPackageReady());
            NetworkReachabilitySys.Test_4GToWifi();
            Assert.True(StreammingPackageSys.IsStreammingPackageReady());
        }
        finally
        {
            StreammingPackageSys.IsTestMode = false;
        }
        StreammingPackageFixSys.Instance.StartValidateAndFix();
        Assert.True(StreammingPackageFixSys.Instance.IsFixing);
        Until(() => !StreammingPackageFixSys.Instance.IsFixing);
    }

    private void Write(string input, string text)
    {
        Until(() => Showing(input) != null);
        var field = Showing(input)!.Get<TextField>()!;
        field.Value = "";
        field.Changed?.Invoke();
        field.Insert(text);
        Settle();
    }
}
