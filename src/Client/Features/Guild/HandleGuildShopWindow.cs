/*
 * Holds a scroll list, a 3D model and four callbacks that the opener sets. Opened makes the list,
 * InitModel is called separately to add the model, and clicks within the list are turned into one
 * running index for m_onDetailClicked or m_onApplyClicked.
 */
namespace Client;

/// <summary>The guild's spoils: a list of two columns beside the beast that dropped them. Its opener fills it.</summary>
public sealed class HandleGuildShopWindow : GuildWindow
{
    public Action? m_onBootyClicked, m_onShopClicked;
    public Action<int>? m_onDetailClicked, m_onApplyClicked;

    private TarvoScollView? m_shopScrollView;
    private Node? modelGB;

    protected override bool HasScrollView => true;

    protected override void Opened(int state) => InitScorllView();

    public void ClearDelegate()
    {
        m_onBootyClicked = null;
        m_onShopClicked = null;
        m_onDetailClicked = null;
        m_onApplyClicked = null;
    }

    public void OnBootyClicked() => m_onBootyClicked?.Invoke();

    public void OnShopClicked() => m_onShopClicked?.Invoke();

    public void InitModel()
    {
        const int Beast = 69208;
        // A model already made is kept, so repeated calls do no harm; if the row or the prefab is
        // missing, modelGB stays null and a later call tries again.
        if (modelGB != null || Tables.Find<tarvo_resource.ResMonster>(Beast) is not { } row
            || (modelGB = TarvoUITools.MakeChild(GetTrans(GetTrans("static_root", "cardModelRoot"), "bossModel")!, RessType.RT_MonsterPrefab,
                row.modelPath)) == null)
        {
            return;
        }
        modelGB.Name = "boss";
        modelGB.LocalScale = new(350);
        modelGB.LocalAngles = new(0, 170, 0);
        modelGB.LocalPosition = new(0, 230, 0);
        modelGB.GetOrAdd<ButtonMessage>().ScalesWhenPressed = false;
        modelGB.GetBelow<Animator>()?.Speed = 0.35f;
        StartRoutine(WaitSetSceneRootLayer());
    }

    public override void Click(Node obj) => OnItemClicked(obj);

    /// <summary>
    /// Made at the first opening and kept for later ones.
    /// </summary>
    private void InitScorllView() => m_shopScrollView ??= MakeScroll("booty_scroll_view_root", Template("guildBootyItem"));

    private void OnItemClicked(Node button)
    {
        // The index comes from the names of the two nodes above the button: booty_3 over item_1
        // gives 3 * 2 + 1 = 7. A negative number in either place drops the click.
        if (NumberAfter("booty_", button.Parent?.Parent) is >= 0 and var row && NumberAfter("item_", button.Parent) is >= 0 and var column)
        {
            (button.Name switch { "checkout" => m_onDetailClicked, "apply" => m_onApplyClicked, _ => null })?.Invoke((row * 2) + column);
        }
    }

    private IEnumerator WaitSetSceneRootLayer()
    {
        // Set at once and again 0.1 seconds later, so a layer changed in between is overwritten.
        SetLayer(modelGB, GetTrans("cardModelRoot")!.Layer);
        yield return Wait.Seconds(0.1f);
        SetLayer(modelGB, GetTrans("cardModelRoot")!.Layer);
    }
}
