/*
 * Turns table rows into sorted preview lists for the draws and sets up the stage they play on. The
 * lists rest on DropLines, which reads the lines of one RateDrop row, and mostly on PrizesOf,
 * which resolves those lines to prizes. InitDrawDoFx attaches the stage, starts its animation and
 * puts its camera beneath the award window.
 */
namespace Client;

/// <summary>What the scripts of draws need: what can be drawn, and the stage on which it appears.</summary>
public static partial class WrapSys
{
    public static CardState? GetRateDropItemCard(RateDropItem rateDrop) => GetCardById(rateDrop.id);

    /// <param name="rateDropId">1 for the draw that costs gold.</param>
    public static List<ResItem>? GetEquipDrawPreViewLs(int rateDropId) => TableLoader.Instance.Find<Gamble>((CAccMgr.Instance.Level / 10 * 10) + 9) is { } draw
        ? [.. PrizesOf<ResItem>(rateDropId == 1 ? draw.goldEquipPreviewLib : draw.diamondEquipPreviewLib).OrderByDescending(item => item.quality)] : null;

    /// <summary>
    /// Best quality first, by negating it, and equal quality by rising ID.
    /// </summary>
    public static List<ResPet> GetPetDrawPreViewLs(int rateDropId) => [.. PrizesOf<ResPet>(rateDropId).OrderBy(pet => (-pet.quality, pet.ID))];

    /// <summary>
    /// Grouped by cardType, then most initial stars first, then by rising ID.
    /// </summary>
    public static List<CardState> GetDrawDoPreviewCards(int rateDropId) =>
        [.. PrizesOf<CardState>(rateDropId).OrderBy(card => (card.cardType, -card.initStarLevel, card.ID))];

    /// <summary>The items of a pool; without any its pets; without any its generals.</summary>
    public static object[]? GetZhaomuPool(int id)
    {
        var tables = TableLoader.Instance;
        // Goes down two levels: the lines of the PreviewtextID row are themselves rows, and their
        // lines are the prize IDs.
        var ids = DropLines(tables.Find<ResTimeGamble>(id)?.PreviewtextID).SelectMany(line => DropLines(line)).ToList();
        object[][] kinds =
        [
            [.. ids.Select(tables.Find<ResItem>).OfType<ResItem>().OrderByDescending(item => item.quality)],
            [.. ids.Select(tables.Find<ResPet>).OfType<ResPet>().OrderByDescending(pet => pet.quality)],
            [.. ids.Select(tables.Find<CardState>).OfType<CardState>()],
        ];
        // One kind only is returned: a pool with two pets and five generals gives just the pets.
        // Null means that no ID matched any kind.
        return Array.Find(kinds, prizes => prizes.Length > 0);
    }

    public static void InitDrawDoFx(Node root, string str)
    {
        if (ResourceMgr.GetInstantiateAsset(RessType.RT_DrawDoFx, str) is Node stage)
        {
            stage.SetParent(root, false);
            stage.LocalPosition = default;
            stage.FindDeep("Wujiangtai")?.FindDeep("s")?.GetOrAdd<ShaderController>();
            // The same string names the asset and the node inside it that is animated.
            PlayDrawDoAnim(stage.FindDeep(str), "ide");
            UpdateDrawDoCameraDepth(stage);
        }
    }

    public static void PlayDrawDoAnim(Node? trans, string animName)
    {
        if (trans?.GetBelow<Animator>() is { } animator)
        {
            animator.Play(animName);
            // Set again with each animation, as the window's depth may have changed since the last
            // one.
            UpdateDrawDoCameraDepth(trans);
        }
    }

    /// <summary>Puts the stage just below the window of the draw.</summary>
    public static void UpdateDrawDoCameraDepth(Node root)
    {
        const int Below = 5;
        if (TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.card_award_ui_window)?.GetCameraStruct() is { } window)
        {
            // A window at depth 20 puts the camera at 15.
            root.FindDeep("Main Camera")?.Get<Camera>()?.Depth = window.m_depth - Below;
        }
    }

    /// <summary>
    /// A null or unknown row gives an empty sequence, so callers need no check of their own.
    /// </summary>
    private static IEnumerable<int> DropLines(int? row) => row is { } id ? TableLoader.Instance.Find<RateDrop>(id)?.items.Select(line => line.id) ?? [] : [];

    /// <summary>A line names a prize, or another row of prizes.</summary>
    private static IEnumerable<T> PrizesOf<T>(int row) where T : WireRecord, INumberedRow
    {
        var tables = TableLoader.Instance;
        foreach (var id in DropLines(row))
        {
            // Only logs; such a line then yields nothing, and the rest of the row goes on.
            if (tables.Find<T>(id) == null && tables.Find<RateDrop>(id) == null)
            {
                Log.Info($"{id}   RateDropId is null");
            }
            // A direct prize wins over a row with the same number. Nested rows are opened one
            // level deep, so a row named inside a nested row is dropped by OfType.
            foreach (var prize in tables.Find<T>(id) is { } direct ? [direct] : DropLines(id).Select(tables.Find<T>).OfType<T>())
            {
                yield return prize;
            }
        }
    }
}
