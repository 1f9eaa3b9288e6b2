/*
 * Shows what the player can do after dying or failing a level. InitWindow switches the music,
 * hides the buttons and, after a death, first reports it to the server; the answer brings the
 * revive counts. Show then asks the current map for its config, fills the labels and hands the
 * button list to ShowButtons, which makes a LoseButtonBinder per button. Click finds the binder by
 * node name and runs its action, through a payment step where the revive costs something.
 */
namespace Client;

/// <summary>After a fall or a lost level: the ways to go on that the map offers. Its state is a <see cref="LoseCause"/>.</summary>
public sealed partial class HandleLoseWindow : WindowRoot
{
    private const int Buttons = 3, MakeUpState = 2, DefeatText = 1001, StruckDownText = 4018555;

    private readonly Dictionary<string, LoseButtonBinder> m_buttonBinders = [];
    /// <summary>
    /// Revives used so far, as last told by the server. If a report gets no answer, the earlier
    /// values are used again.
    /// </summary>
    private int m_coin_spend_time, m_power_spend_time;

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        // Must come before the clear: a binder dropped with its countdown running would stay
        // registered for updates with nothing left to stop it.
        removeAllTimer(true);
        m_buttonBinders.Clear();
        if (!open)
        {
            AudioSys.Instance.StopUniqueEffect();
            AudioSys.Instance.ResumeMusic();
            return;
        }
        var (maps, cause) = (MapMgr.Instance, (LoseCause)state);
        if (maps.CurrentMapType == enPworldMapType.enPworldMapType_PVP && LuaRootSys.Instance.GetLuaSystem("ZhengBaSys")?.GetLuaData("m_IsEnd") is true)
        {
            CloseSelf(false);
            return;
        }
        AudioSys.Instance.PauseMusic();
        AudioSys.Instance.PlayUniqueEffect("Music/music_defeat");
        // An empty list hides the buttons until the answer arrives, so nothing from an earlier
        // opening can be clicked meanwhile.
        ShowButtons([]);
        if (cause == LoseCause.GetKilled)
        {
            CSDeathReportReq report = new() { maptype = (int)maps.CurrentMapType, mapID = maps.isOnlineleFuben() ? TeamSys.Instance.MapID : maps.CurrentMapID };
            // Without an answer the player still needs his way out.
            SendNetRequest(CS_CMD.CS_LOGIC_CMD_DEATH_REPORT, new() { deathReportReq = report }, OnDeathReport, () => Show(cause));
        }
        else
        {
            Show(cause);
        }
        CFightInfoSys.Instance.resetCurFightAccount();
    }

    public override void Click(Node obj)
    {
        // Any click in the window ends the countdowns, even one that hits no bound button. Those
        // that lock their button while they count run on.
        removeAllTimer(false);
        if (m_buttonBinders.GetValueOrDefault(obj.Name)?.Config is not { } button)
        {
            return;
        }
        // Payment applies only once the free times are used. With 2 free and 1 used the switch
        // sees null and falls to the default, as it does for a button without a revive, since
        // comparing with null is false.
        switch (button.spendTime >= button.revive?.freeTimes ? button.revive : null)
        {
            case { costItem: ItemIds.BoundDiamonds, costNum: not 0 }:
                // The action is handed over as a callback here and in the gold case, instead of
                // being run at once.
                TarvoTools.DiamondIsNeedBuqi(button.totalCost, (_, _) => button.clickAction?.Invoke(), MakeUpState);
                break;
            case { costItem: ItemIds.Gold }:
                CoinNeedExchange(button.totalCost, button.clickAction);
                break;
            default:
                button.clickAction?.Invoke();
                break;
        }
        MountSys.Instance.ChangeRideStatePub(false, true, null);
    }

    public void removeAllTimer(bool includeDisable)
    {
        foreach (var binder in m_buttonBinders.Values.Where(binder => includeDisable || !binder.Config.disableDuringCount))
        {
            binder.StopCountDown();
        }
    }

    private void OnDeathReport(SCPackage answer)
    {
        // An answer without the expected body leaves the counts as they were, but the buttons are
        // still shown.
        if (answer.body?.deathReportRsp is { } used)
        {
            (m_coin_spend_time, m_power_spend_time) = (used.usedTimes_1, used.usedTimes_2);
        }
        Show(LoseCause.GetKilled);
    }

    private void Show(LoseCause cause)
    {
        // The answer may come after the window has closed or the map has gone; then there is
        // nothing to fill.
        if (!m_open || MapMgr.Instance.CurrentMapInstance is not { } map)
        {
            return;
        }
        var config = map.GetLoseWindowConfig(cause, m_coin_spend_time, m_power_spend_time) ?? new();
        if (cause == LoseCause.GetKilled)
        {
            MainCityMap.NameKiller(config);
        }
        var hasTitle = config.touxianStr != "";
        // A title moves the subtitle to the second label and takes the third; without one, the
        // first label alone has text.
        SetLabel(GetTrans("loseLabel"), hasTitle ? "" : config.subTitle);
        SetLabel(GetTrans("loseLabel1"), hasTitle ? config.subTitle : "");
        SetLabel(GetTrans("loseLabel2"), config.touxianStr);
        if (!config.buttonConfigs.Exists(button => button.isQuit || button.reviveType == RevieType.Safe_Revive))
        {
            // Who can't pay must still be able to go.
            var leave = TextData.GetText(EnumText.ET_LeaveFight);
            // Put at the front because ShowButtons fills three nodes at most and would drop a
            // later entry. Being a quit button, it also makes the ribbon below show the defeat
            // text.
            config.buttonConfigs.Insert(0, new() { title = leave, isQuit = true, clickAction = map.QuitFuBenAndReviveIfNeed });
        }
        // Who rises again on this map has lost nothing yet.
        SetLabel(GetTrans("ribbon", "title"), TextData.GetText(config.buttonConfigs.Exists(button => button.isQuit) ? DefeatText : StruckDownText));
        ShowButtons(config.buttonConfigs);
    }

    private void ShowButtons(List<LoseButtonConfig> buttons)
    {
        for (var i = 0; i < Buttons; i++)
        {
            var node = GetTrans("btn_lose_" + (i + 1))!;
            SetActive(node, i < buttons.Count);
            if (i < buttons.Count)
            {
                (m_buttonBinders[node.Name] = new(this, node, buttons[i])).Bind();
            }
        }
        // Comes after the loop, since the layout depends on which buttons are active.
        RepositionGrid(GetTrans("ButtonGroup"), true);
    }
}
