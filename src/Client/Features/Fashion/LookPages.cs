namespace Client;

/// <summary>Looks on pages of nine that are dragged sideways, with a dot for each page below them.</summary>
internal sealed class LookPages
{
    public const int PerPage = 9;

    private readonly TarvoScollView _view;
    private readonly Node _root, _dots;

    /// <param name="root">Its box is the part that is seen.</param>
    /// <param name="page">The template of a page.</param>
    /// <param name="dots">Holds the dots, each lit by its "bg".</param>
    /// <param name="dragEnded">Chooses the page to stop at.</param>
    public LookPages(Node root, Node page, Node dots, Action dragEnded)
    {
        (_root, _dots) = (root, dots);
        page.SetActive(false);
        _view = new(root, [new CScrollConstruct(page, new(2, 0), 1)], ScrollViewDirection.SVD_Horizontal, isSelfAdapt: true, specialScrollType: 2);
        _view.SetIOSDragEmulation(false);
        _view.GetScrollView()!.DragFinished += dragEnded;
        _view.GetScrollView()!.StoppedMoving += dragEnded;
    }

    public List<Node> Pages { get; } = [];

    /// <summary>The page that the list has been moved nearest to; half way counts for the earlier one.</summary>
    public Node? PageAtOffset
    {
        get
        {
            var step = Pages.Count < 2 ? 1 : Math.Max((int)MathF.Abs(Pages[1].LocalPosition.X - Pages[0].LocalPosition.X), 1);
            var (page, rest) = Math.DivRem((int)Math.Max(-_root.LocalPosition.X, 0), step);
            return Pages.ElementAtOrDefault(Math.Min(page + (2 * rest > step ? 1 : 0), Pages.Count - 1));
        }
    }

    public static int PagesFor(int count, int radix = PerPage) => (count + radix - 1) / radix;

    /// <summary>Hides all slots of a page, and fills those that have a look.</summary>
    public static void Fill(Node slots, int page, int count, Action<Node, int> fill)
    {
        foreach (var (i, slot) in slots.Children.Index())
        {
            var index = (page * PerPage) + i;
            slot.SetActive(index < count);
            if (index < count)
            {
                fill(slot, index);
            }
        }
    }

    /// <summary>Makes the pages anew and shows the first.</summary>
    public void Show(int pages, string name, InitBatchCallBack fill)
    {
        Pages.Clear();
        _view.GetScrollView([new(0, pages, (page, index) =>
        {
            page.Name = name + index;
            Pages.Add(page);
            fill(page, index);
        })], true);
        if (Pages is [var one, var next, ..])
        {
            _view.GetScrollView()!.WheelStep = MathF.Abs(next.LocalPosition.X - one.LocalPosition.X);
        }
        if (Pages is [{ LocalPosition: var first }, ..])
        {
            _view.SetLookPosition(first with { X = -first.X });
        }
    }

    public Node? NearestTo(Node? marker) => Pages.MinBy(page => MathF.Abs(page.Position.X - (marker ?? _root).Position.X));

    /// <summary>Glides to a page, and tells its number.</summary>
    public int CenterOn(Node? page)
    {
        _view.GetCenterOnChild()?.CenterOn(page);
        return page == null ? 0 : Pages.IndexOf(page);
    }

    /// <summary>Goes to the page of a dot. False for any other node.</summary>
    public bool TurnTo(Node dot)
    {
        if (dot.Parent == _dots)
        {
            ShowDots(CenterOn(Pages.ElementAtOrDefault(dot.SiblingIndex)));
        }
        return dot.Parent == _dots;
    }

    public void ShowDots(int current)
    {
        foreach (var (i, dot) in _dots.Children.Index())
        {
            dot.SetActive(Pages.Count > 1 && i < Pages.Count);
            dot.Find("bg")?.SetActive(i == current);
        }
    }
}
