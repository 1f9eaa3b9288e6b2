/*
 * Finds the purses of one top bar by node name and writes their counts. TopBarRoot and
 * TopbarModule each make one for their bar and call ShowMoney for a full refresh, ShowStamina for
 * the frequent one and ShowExtra for a currency that is an item. Counts are read from PackSys and
 * PhysicalPower at the time of the call, so a change shows only after the next call.
 */
namespace Client;

/// <summary>The numbers of a top bar, for both of the classes that run one.</summary>
internal sealed class Purses(Node bar)
{
    public const string Gold = "gold", Diamonds = "diamond", BoundDiamonds = "diamondlock", Stamina = "physic_power", Extra = "ornament_item";

    private const int ShortenedFrom = 100000;

    /// <summary>
    /// Looked up once, because ShowStamina runs often. The bar must therefore have its children
    /// before this object is made.
    /// </summary>
    private readonly Node? m_physicpowerLabelTrans = bar.FindDeep(Stamina)?.FindDeep("num_label");
    /// <summary>
    /// What the label shows now. It starts at a pair that real counts don't have, so the first call
    /// writes the label.
    /// </summary>
    private (int Now, int Most) _stamina = (-1, -1);

    /// <summary>
    /// Searches the bar at each use and gives null for a node that this bar lacks.
    /// </summary>
    public Node? this[string name] => bar.FindDeep(name);

    public Node? Number(string purse) => this[purse]?.FindDeep("num_label");

    public void OnPress(string purse, Action<Node, bool> handler)
    {
        if (this[purse]?.FindDeep("icon") is { } icon)
        {
            Listener.Of(icon).Press = handler;
        }
    }

    public void ShowMoney()
    {
        // Mind the names: GetActDiamond feeds the diamonds, while GetDiamond feeds the bound ones.
        Show(Diamonds, PackSys.Instance.GetActDiamond());
        Show(Gold, PackSys.Instance.GetMoney());
        Show(BoundDiamonds, PackSys.Instance.GetDiamond());
        ShowStamina();
    }

    /// <summary>Costs nothing while the numbers stay the same.</summary>
    public void ShowStamina()
    {
        var (now, most) = (PhysicalPower.Instance.getPhysical(), PhysicalPower.Instance.getMaxPhysicalNum());
        if (_stamina != (now, most))
        {
            _stamina = (now, most);
            // Below the maximum the whole text has one colour, as in 80 / 120. From the maximum
            // on, as in 120 / 120 or 130 / 120, the first number gets a colour of its own.
            BaseUI.SetLabel(m_physicpowerLabelTrans, now < most ? $"[d1ddec]{now} / {most}" : $"[0eef48]{now}[d1ddec] / {most}");
        }
    }

    public void ShowExtra(int itemId)
    {
        Show(Extra, PackSys.Instance.GetSPItemCountByID(itemId));
        BaseUI.SetSprite(this[Extra]?.FindDeep("icon"), TableLoader.Instance.Find<ResItem>(itemId)?.icon);
        this["fx_root"]?.FindDeep("Particle System")?.SetActive(false);
    }

    /// <summary>Lets numbers jump once, as they appear.</summary>
    public void Greet(params string[] purses)
    {
        Array.ForEach(purses, purse => BaseUI.PlayTweensInChildren(Number(purse), false));
        Array.ForEach(purses, purse => BaseUI.PlayTweensInChildren(Number(purse), true));
    }

    /// <param name="type">1 gold, 2 diamonds, 3 stamina, 4 bound diamonds.</param>
    public void Jump(int type) =>
        BaseUI.PlayTweensInChildren(type switch
        {
            1 => Number(Gold),
            2 => Number(Diamonds),
            3 => Number(Stamina),
            4 => Number(BoundDiamonds),
            _ => null
        }, true);

    private void Show(string purse, long count) => BaseUI.SetLabel(Number(purse), BaseUI.GetShowNumberLong(count, ShortenedFrom));
}
