namespace Client;

/// <summary>
/// From the label and the app id of a build to its channel id. The label decides first: one app id can mean different channels.
/// </summary>
internal static class ChannelTable
{
    /// <summary>App id and channel id in pairs; "*" stands for every other app id, and for none.</summary>
    private static readonly Dictionary<string, string> s_channels = new()
    {
        ["debug"] = "1004=900000 *=1",
        ["google"] = "1002=888101 1009=888103 1004=666005 1006=809002 1008=809002 1007=888201 1010=888203 1011=888104",
        ["vellin_android"] =
            "1001=101000 1002=102000 1003=103000 1010=110000 1011=111000 1014=114000 1015=115000 1018=118000 1019=119000"
            + " 1020=120000 1021=121000 1023=123000 1024=124000 1025=125000 1027=127000 1029=129000 1030=130000 1031=131000"
            + " 1032=132000 1033=133000 1035=135000 1036=136000 1038=180000 1040=140000 1041=138000 1042=139000 1045=143000"
            + " 1058=156000 1066=164000 1067=165000 1080=182000 1082=184000 1086=188000 1087=182000 1093=194000 1099=905000"
            + " 1102=908000 1103=909000 1107=913000 1108=914000 1113=919000 1114=920000 1115=921000 1119=923000 1120=924000"
            + " 1121=925000",
        ["vellin_iOS"] =
            "1001=101000 1037=101000 1003=103000 1006=106000 1007=107000 1008=108000 1009=109000 1013=113000 1015=115000"
            + " 1016=116000 1017=117000 1022=122000 1026=126000 1039=137000 1043=141000 1044=142000 1062=160000 1065=163000"
            + " 1068=167000 1073=172000 1081=183000 1083=185000 1085=187000 1087=181000 1088=189000 1116=922000",
        ["publisher_05"] = "1090=191000",
        ["publisher_06"] = "1091=192000",
        ["publisher_07"] = "1092=193000",
        ["publisher_08"] = "1080=181000 1087=181000",
        ["publisher_09"] = "1012=112000 1056=154000",
        ["publisher_10"] = "1061=159000",
        ["publisher_11"] = "1059=157000 1060=158000",
        ["publisher_12"] = "1058=156000 1063=161000 1064=162000",
        ["vellin_as_iOS"] = "1001=150000",
        ["publisher_14"] = "1028=128000 1050=148000",
        ["publisher_15"] = "1069=168000 1070=169000",
        ["publisher_16"] = "1071=170000 1100=906000 1101=907000",
        ["publisher_17"] = "1072=171000 1074=173000",
        ["publisher_18"] = "1075=174000 1079=178000 1084=186000 1089=190000 1097=903000 1110=916000",
        ["publisher_19"] = "1076=175000",
        ["publisher_20"] = "1077=176000 1078=177000",
        ["publisher_21"] = "1045=143000 1055=153000",
        ["publisher_22"] = "1057=155000",
        ["publisher_23"] = "*=144000",
        ["publisher_24"] = "1047=146000 1048=147000",
        ["publisher_25"] = "1035=135000 1038=134000 1049=145000",
        ["publisher_26"] = "1038=179000",
        ["publisher_27"] = "1082=184000",
        ["publisher_28"] = "1051=149000",
        ["publisher_29"] = "1053=151000 1054=152000",
        ["publisher_30"] = "1067=166000 1093=194000 1102=908000 1106=912000 1109=915000",
        ["publisher_31"] = "1094=195000",
        ["publisher_32"] = "1095=196000",
        ["publisher_33"] = "1096=902000 1111=917000",
        ["publisher_34"] = "1098=904000",
        ["publisher_35"] = "1099=905000",
        ["publisher_36"] = "1104=910000",
        ["publisher_37"] = "1105=911000",
        ["publisher_38"] = "1112=918000",
        ["debug_android"] = "*=1",
        ["publisher_40"] = "1004=901000",
        ["taiwan_android"] = "*=666",
        ["taiwan_ios"] = "*=888",
        ["gamecenter"] = "1002=888102 1003=666004 1006=809001 1007=888202",
        ["facebook"] = "1002=888102 1003=666004 1006=809001 1007=888202",
        ["Vietnam_ios"] = "*=300002",
        ["Thailand_ios"] = "*=809001",
    };

    private static readonly Dictionary<string, string> s_sameAs = new()
    {
        ["vellin_vivo"] = "vellin_android",
        ["vellin_oppo"] = "vellin_android",
    };

    /// <summary>0 for a label or an app id that is not known.</summary>
    public static int Find(string label, string? appId)
    {
        switch (label, appId)
        {
            case ("google", "1003"): return OnPhone(666001, 666004);
            case ("vietnam", _): return OnPhone(300001, 300002);
        }
        var others = 0;
        foreach (var pair in s_channels.GetValueOrDefault(s_sameAs.GetValueOrDefault(label, label), "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var equals = pair.IndexOf('=');
            var channel = int.Parse(pair[(equals + 1)..]);
            if (pair[..equals] == appId)
            {
                return channel;
            }
            others = pair[..equals] == "*" ? channel : others;
        }
        return others;
    }

    private static int OnPhone(int android, int ios) => Version.Device switch
    {
        DevicePlatform.Android => android,
        DevicePlatform.Ios => ios,
        _ => 0,
    };
}
