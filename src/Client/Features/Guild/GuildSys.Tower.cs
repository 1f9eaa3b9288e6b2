namespace Client;

/// <summary>The treasure tower: a board of four floors, walked by the throws of a die.</summary>
public sealed partial class GuildSys
{
    public const int m_steps = 14, Floors = 4;

    /// <summary>Where the marker is or is going, in grids from the start of the first floor.</summary>
    public int m_totalSteps;

    /// <summary>No throw is under way. A board that comes meanwhile would put the walking marker back, so it is asked for again afterwards.</summary>
    public bool canClick
    {
        get;
        set
        {
            field = value;
            if (value && _isBoardDue)
            {
                PullTreasureTowerInfo(SetTreasureTowerData, false);
            }
        }
    } = true;

    private const string NoTower = "get guild window error";

    private bool _isBoardDue;

    public int TreasureLeftTime => m_data.m_diceData?.surplus_times ?? 0;

    private static List<cbgReward> BoxRewards => Tables.All<ResCangbaoge>().FirstOrDefault(row => row.type == 2)?.reward ?? [];

    private int RollsForSale => m_data.m_diceData is not { } board ? 0
        : ConstantsData.GetIntValue(EnumConstants.EC_GuildDiceBuyTimes) + ConstantsData.GetIntValue(EnumConstants.EC_GuildDiceTime) + board.gift_times
            - board.times - board.surplus_times;

    /// <summary>Higher floors pay more.</summary>
    public static int AmountOn(int floor, int count) =>
        (int)(count * ConstantsData.GetValue((int)EnumConstants.EC_GuildCangbaogeFloor1 - 1 + (floor is >= 1 and <= Floors ? floor : Floors)));

    public int GetCurTreasureTowerFloor() => m_data.m_diceData?.layer ?? -1;

    public void ShowGuildTreasureTowerWindow(bool show)
    {
        if (!show)
        {
            SetWindow<HandleGuildTreasureTowerWindow>(TarvoWindowEnum.guild_treasuretower_ui_window, false)?.ClearDelegate();
            return;
        }
        Events.RemoveHandleByEventType(Event.NetReconnectSuccess, HandleReconnectSuccess);
        Events.AddHandler(Event.NetReconnectSuccess, HandleReconnectSuccess);
        var level = ConstantsData.GetIntValue(EnumConstants.EC_GuildTreasureTowerOpenLv);
        if (m_data.m_guildInfo is not { } guild || guild.level < level)
        {
            BaseUI.ShowTips(GuildLevelText, $"{level}");
        }
        else if (m_data.m_diceData == null)
        {
            PullTreasureTowerInfo(answer =>
            {
                SetTreasureTowerData(answer);
                OpenTreasureTowerGuildWindow();
            }, true);
        }
        else
        {
            OpenTreasureTowerGuildWindow();
        }
    }

    public void OpenTreasureTowerGuildWindow()
    {
        if (SetWindow<HandleGuildTreasureTowerWindow>(TarvoWindowEnum.guild_treasuretower_ui_window, true) is { } window)
        {
            (window.m_onBuyClicked, window.m_onRollClicked, window.m_onBoxClicked) = (BuyRollTimes, Roll, ReceiveAward);
            (window.m_onBoxPressed, window.m_onMoveEnd, window.refreshNum) = (ShwoBoxReward, OnMoveEnd, RefreshNums);
            window.RefreshView(m_data.m_diceData);
        }
        canClick = true;
    }

    public HandleGuildTreasureTowerWindow? GetGuildTreasureTowerWindow() =>
        WindowOf<HandleGuildTreasureTowerWindow>(TarvoWindowEnum.guild_treasuretower_ui_window, NoWindow);

    public void RefreshTreasureTowerGuildWindow() => OpenTower()?.RefreshView(m_data.m_diceData);

    public void RefreshTimes() => OpenTower()?.SetTimes(TreasureLeftTime);

    public void RefreshNums() => OpenTower()?.RefreshNumberDisplay(m_data.m_diceData);

    public void OnCloseRewardWindow() => canClick = true;

    public void PullTreasureTowerInfo(NetMsgCallBack onSend, bool isPupop) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_GUILD_DICE_DATA, new(), onSend, static () => Log.Info("pull treasure tower failed"),
            needPopErrWindow: isPupop);

    public void SetTreasureTowerData(SCPackage msg)
    {
        if (msg.body?.guildDiceDataRsp is { } board)
        {
            _isBoardDue = !canClick;
            if (_isBoardDue)
            {
                return;
            }
            m_data.m_diceData = board;
            m_totalSteps = --board.currGrid + ((board.layer - 1) * m_steps);
            CheckTreasureRedPoint();
            RefreshTreasureTowerGuildWindow();
        }
    }

    public void Roll()
    {
        if (GetGuildTreasureTowerWindow() is not { } window || m_data.m_diceData == null)
        {
            return;
        }
        // What the grid pays is shown when the marker gets there.
        (canClick, PackSys.Instance.m_isNeedDelayRefresh) = (false, true);
        SendRollDice(m_data.m_diceData.times, answer =>
        {
            var roll = answer.body?.guildDiceStartRsp ?? new();
            RefreshTreasureTowerGuildWindow();
            m_totalSteps += roll.num;
            if (m_data.m_diceData is { } board)
            {
                (board.times, board.surplus_times) = (board.times + 1, roll.surplus_times);
            }
            if (window.m_open)
            {
                if (!window.isJump)
                {
                    AudioSys.Instance.PlayEffect("UI/UI_shaizi");
                }
                window.StartRoll(roll.num);
                window.SetTimes(roll.surplus_times);
            }
            else
            {
                CutMoveShort();
            }
            CheckTreasureRedPoint();
            Report("帮派藏宝阁投骰子", "帮派藏宝阁", "帮派藏宝阁投骰子");
        });
    }

    public void SendRollDice(int total_times, NetMsgCallBack onSend) => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_GUILD_DICE_START, new(), onSend, () =>
    {
        Log.Info("send roll dice failed");
        (canClick, PackSys.Instance.m_isNeedDelayRefresh) = (true, false);
    });

    /// <summary>The marker is at its goal at once.</summary>
    public void CutMoveShort()
    {
        if (m_data.m_diceData is { } board && m_totalSteps == board.layer * m_steps)
        {
            board.gift_times++;
        }
        (canClick, PackSys.Instance.m_isNeedDelayRefresh) = (true, false);
        RefreshCurGrid();
    }

    public void RefreshCurGrid()
    {
        if (m_data.m_diceData is not { } board)
        {
            return;
        }
        (var passed, board.currGrid) = Math.DivRem(m_totalSteps, m_steps);
        if (passed >= board.layer)
        {
            board.layer = passed + 1;
            if (passed <= Floors && board.rewardStatus[passed - 1] <= 0)
            {
                board.rewardStatus[passed - 1] = 1;
            }
            for (var grid = 0; grid < board.diceGridRewardStatus.Count; grid++)
            {
                board.diceGridRewardStatus[grid] = 0;
            }
        }
        board.diceGridRewardStatus[board.currGrid] = 1;
    }

    public void OnMoveEnd()
    {
        const int GiftText = 100471;
        if (WindowOf<HandleGuildTreasureTowerWindow>(TarvoWindowEnum.guild_treasuretower_ui_window, NoTower) is not { } window
            || m_data.m_diceData is not { } board)
        {
            return;
        }
        RefreshCurGrid();
        window.RefreshView(board);
        PackSys.Instance.m_isNeedDelayRefresh = false;
        if (board.currGrid != 0)
        {
            RefreshTimes();
            window.SetCheckIcon(board.currGrid, true);
            canClick = true;
            return;
        }
        board.gift_times++;
        CheckTreasureRedPoint();
        window.isScale = true;
        window.SetTimes(board.surplus_times);
        ShowTipsWindow(true, TextData.GetText(GiftText), (int)EnumText.ET_OK, 0, (_, _) => OnCloseRewardWindow(), null, 0);
    }

    public void ReceiveAward(int floor)
    {
        if (m_data.m_diceData?.rewardStatus.ElementAtOrDefault(floor - 1) != 1)
        {
            return;
        }
        PackSys.Instance.m_isNeedDelayRefresh = true;
        SendGetTreasureTowerFloorReward(floor, _ =>
        {
            m_data.m_diceData?.rewardStatus[floor - 1] = 2;
            RefreshTreasureTowerGuildWindow();
            GetGuildTreasureTowerWindow()?.ShowLingQuEffect(floor, true);
            TaskSys.Instance.ShowGettedRewardItems(BoxRewards.ConvertAll(line => new RewardItem(line.id, AmountOn(floor, line.num))), true);
            PackSys.Instance.ClearSaveBagChangeDataList();
        });
    }

    public void SendGetTreasureTowerFloorReward(int floor, NetMsgCallBack onSend) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_GUILD_DICE_GET_REWARD, new() { guildDicegetrewardReq = new() { layer = floor } }, onSend, static () =>
        {
            Log.Info("send get treasure tower floor reward failed");
            PackSys.Instance.m_isNeedDelayRefresh = false;
        });

    public void ShwoBoxReward(int floor, bool show)
    {
        var lines = (show ? BoxRewards : []).ConvertAll(line => (Item: Tables.Find<ResItem>(line.id) ?? new(), Count: AmountOn(floor, line.num)));
        WindowOf<HandleGuildTreasureTowerWindow>(TarvoWindowEnum.guild_treasuretower_ui_window, NoTower)?.ShowRewardTips(
            show, lines.ConvertAll(line => line.Item.icon), lines.ConvertAll(line => line.Item.quality),
            lines.ConvertAll(line => $"{line.Item.name} x{line.Count}"));
    }

    public void BuyRollTimes()
    {
        const int PriceText = 100437, SoldOutText = 100442, BoughtText = 100467, FreeRolls = 5;
        if (RollsForSale <= 0 || m_data.m_diceData is not { } board)
        {
            BaseUI.ShowTips(SoldOutText);
            return;
        }
        var price = ConstantsData.GetIntValue(EnumConstants.EC_GuildDiceBuyCost);
        BuyDiamondWindow.InitWindowType(DiamondPopUpWindowType.TYPE_BuyCangbaoge);
        BuyDiamondWindow.desTitle = TextData.GetText(PriceText, $"{price}", $"{RollsForSale}", $"{RollsForSale * price}");
        BuyDiamondWindow.desContent = TextData.GetText(BoughtText, $"{board.times + board.surplus_times - board.gift_times - FreeRolls}");
        BaseUI.OpenWindow(TarvoWindowEnum.BuyDiamond_ui_window);
    }

    public void BuyRollByDiamondALL() => BuyTimes(RollsForSale);

    public void BuyTimes(int times) =>
        TarvoTools.DiamondIsNeedBuqi(times * ConstantsData.GetIntValue(EnumConstants.EC_GuildDiceBuyCost), (_, _) => BuyTimeFunction(times), 2);

    public void BuyTimeFunction(int times) => SendBuyDiceTimes(times, _ =>
    {
        m_data.m_diceData?.surplus_times += times;
        RefreshTimes();
        CheckTreasureRedPoint();
        Report("帮派藏宝阁购买剩余次数", "帮派藏宝阁", "购买剩余次数", times);
    });

    public void SendBuyDiceTimes(int times, NetMsgCallBack onSend) =>
        Send(CS_CMD.CS_LOGIC_CMD_GUILD_DICE_BUY_TIMES, new() { guildDicebuytimesReq = new() { times = times } }, onSend, "send buy dice times failed");

    public bool CanTreasureRedPoint() => IsEligible() && m_data.m_diceData is null or { surplus_times: > 0 };

    public void CheckTreasureRedPoint()
    {
        Events.AddEvent(Event.UI_Msg_handleRedPointOfGongHui);
        RefreshRedPoint(2);
    }

    private HandleGuildTreasureTowerWindow? OpenTower() => GetGuildTreasureTowerWindow() is { m_open: true } window ? window : null;

    private void HandleReconnectSuccess()
    {
        if (m_data.m_guildInfo != null)
        {
            PullTreasureTowerInfo(SetTreasureTowerData, true);
        }
    }

    private void OnTreasureTowerInfoChanged(SCPackage msg)
    {
        if (m_data.m_diceData is { } board && msg.body?.guildDicelevelchangeRsp is { } push)
        {
            (board.level, board.fate) = (push.new_level, push.new_fate);
            // A redraw would put a walking marker back; the end of its walk draws all.
            if (canClick)
            {
                RefreshTreasureTowerGuildWindow();
            }
        }
    }

    private void OnMineColorStoneChanged(SCPackage msg) => m_data.m_mineData?.colorfulStone = msg.body?.guildMineColorfulstonePushRsp?.colorfulStone ?? 0;
}
