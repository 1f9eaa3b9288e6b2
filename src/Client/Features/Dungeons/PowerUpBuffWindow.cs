namespace Client;

/// <summary>Sells the next step of a level's power-up: for gold on the left, for diamonds on the right.</summary>
public sealed class PowerUpBuffWindow : WindowRoot
{
    private const int BoughtText = 2612014, MakeUpState = 2;

    private static readonly string[] s_sides = ["left", "right"];

    private readonly ResBufferShop?[] m_buffs = new ResBufferShop?[2];
    private ResMapPowerUpBuffer? m_powerup;

    public override void InitParams(object? parameters) => m_powerup = parameters as ResMapPowerUpBuffer;

    protected override void Opened(int state) => Refresh();

    public override void Click(Node obj)
    {
        var side = obj.Name == "buttonOk" ? Array.IndexOf(s_sides, obj.Parent?.Name) : -1;
        if (m_buffs.ElementAtOrDefault(side) is not { cost: [var price, ..] } offer)
        {
            return;
        }
        if (side == 0)
        {
            CoinNeedExchange(price.num, () => Buy(offer));
        }
        else
        {
            TarvoTools.DiamondIsNeedBuqi(price.num, (_, _) => Buy(offer), MakeUpState);
        }
    }

    private void Refresh()
    {
        Array.Clear(m_buffs);
        if (m_powerup == null)
        {
            Log.Error("ResMapPowerUpBuffer is NULL!");
            return;
        }
        SetLabel(GetTrans("title"), m_powerup.title);
        foreach (var (side, name) in s_sides.Index())
        {
            var panel = GetTrans(name);
            var offer = m_buffs[side] = SceneSys.Instance.PowerUpComponent.AvailableBuffForGroup(m_powerup.bufferShop.ElementAtOrDefault(side), out var left,
                out var total);
            SetActive(panel, offer != null);
            if (offer != null)
            {
                SetLabel(GetTrans(panel, "target"), offer.targettext);
                SetLabel(GetTrans(panel, "eff"), offer.text);
                SetLabel(GetTrans(panel, "times"), $"{left}/{total}");
                ShowCost(GetTrans(panel, "cast"), offer.cost.FirstOrDefault()?.id ?? ItemIds.Gold, offer.cost.FirstOrDefault()?.num ?? 0);
                SetGray(GetTrans(panel, "buttonOk"), left < 1);
            }
        }
        RepositionGrid(GetTrans("offers"), true);
    }

    private void Buy(ResBufferShop offer)
    {
        CSBuyBuffer wish = new() { shop_id = offer.ID };
        wish.seqs.Add(CAccMgr.Instance.RID);
        // What is paid for counts, also when the window has closed meanwhile.
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_BUY_BUFFER_REQ, new() { buyBuffInfo = wish }, _ =>
        {
            SceneSys.Instance.PowerUpComponent.DidBuyBuff(offer);
            if (!MapMgr.Instance.CurrentMapIsOnlion && offer.buff != 0)
            {
                WrapSys.AddMysteryBuff(offer.buff);
            }
            if (m_open)
            {
                Refresh();
            }
            ShowTips(BoughtText, offer.text);
        });
    }
}
