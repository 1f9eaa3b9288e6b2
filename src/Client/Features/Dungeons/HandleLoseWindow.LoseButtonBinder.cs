/*
 * Dresses one lose button from its LoseButtonConfig and runs its countdown. Bind resets the look,
 * chooses the header by how many revives are used, and registers CountDown on the window if
 * seconds remain to be counted. CountDown rewrites the title until time is up, then stops itself
 * and calls the timeout action. The window calls StopCountDown when a click or a reopening must
 * end the wait early.
 */
namespace Client;

public sealed partial class HandleLoseWindow
{
    /// <summary>Shows on one button what it does, what it costs, and how long it waits.</summary>
    private sealed class LoseButtonBinder(HandleLoseWindow window, Node button, LoseButtonConfig config)
    {
        private const int FreeText = 2100007, NoMoreText = 2100009;
        private const string red = "[f82b2b]", green = "[4be432]";

        private TimeCount? m_timeCount;
        private int _shownSeconds;

        public LoseButtonConfig Config => config;

        public void Bind()
        {
            SetSprite(button, config.isQuit ? "button_dark" : "button_red");
            window.SetGray(button, false);
            window.SetActive(Part("label_cost"), false);
            var (header, footer) = ("", config.footerStr);
            // Used-up revives are tested first, ahead of free and paid ones. Setting countDown to
            // 0 keeps the timer below from starting, so the button stays grey.
            if (config.revive is { } spent && config.spendTime >= spent.maxTimes)
            {
                (header, config.countDown) = (TextData.GetText(NoMoreText), 0);
                window.SetGray(button, true);
            }
            else if (config.revive is { } revive)
            {
                if (revive.costItem > 0 && config.spendTime < revive.freeTimes)
                {
                    // With 3 free times and 1 used, the text ends in 2/3.
                    header = $"{TextData.GetText(FreeText)}{revive.freeTimes - config.spendTime}/{revive.freeTimes}";
                }
                else if (revive.costItem > 0)
                {
                    ShowPrice(revive);
                }
                // The config's own footer wins; the remark of the revive's buff fills in only when
                // that is empty.
                footer = footer != "" ? footer : TableLoader.Instance.Find<ResBuff>(revive.buffID)?.remark ?? "";
            }
            SetLabel(Part("label_text"), config.title);
            SetLabel(Part("label_header"), header);
            SetLabel(Part("label_footer"), footer);
            if (config.countDown >= 1)
            {
                m_timeCount = new() { Value = config.countDown };
                window.RegisterUpdate(CountDown);
                window.SetGray(button, config.disableDuringCount);
            }
        }

        public void StopCountDown()
        {
            // A null m_timeCount means that no countdown runs, so a repeated call changes nothing
            // and a button greyed for used-up revives stays grey.
            if (m_timeCount != null)
            {
                m_timeCount = null;
                window.UnRegisterUpdate(CountDown);
                SetLabel(Part("label_text"), config.title);
                window.SetGray(button, false);
            }
        }

        private Node? Part(string name) => window.GetTrans(button, name);

        /// <summary>
        /// The price rises with the revives already paid for: costNum 10, costAdd 5, 2 free times
        /// and 4 used give 10 + 5 * 2 = 20. It is stored in totalCost, which the window's Click
        /// charges. Zeroing countDown means that a paid revive never fires by timeout.
        /// </summary>
        private void ShowPrice(ResReviveItem revive)
        {
            (config.totalCost, config.countDown) = (revive.costNum + (revive.costAdd * (config.spendTime - revive.freeTimes)), 0);
            if (GetResItem(revive.costItem) is { } money)
            {
                window.SetActive(Part("label_cost"), true);
                SetSprite(Part("icon"), money.icon);
                SetLabel(Part("label_num"), (TaskSys.Instance.GetItemNumInPack(money.ID) < config.totalCost ? red : green) + config.totalCost);
            }
        }

        private void CountDown()
        {
            var left = m_timeCount?.Value;
            if (left <= 0)
            {
                // Stops before acting, so the callback is already unregistered when the action
                // runs and can't fire it twice.
                StopCountDown();
                config.timeoutAction?.Invoke();
            }
            else if (left != null && (int)left + 1 != _shownSeconds)
            {
                // Rounds up to whole seconds, so 4.3 left shows 5; the label is rewritten only
                // when that number changes.
                _shownSeconds = (int)left + 1;
                SetLabel(Part("label_text"), $"{config.title} ({_shownSeconds})");
            }
        }
    }
}
