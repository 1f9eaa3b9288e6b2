namespace Client;

/// <summary>Shows what is blown through a horn: it stands a while, runs through if it is too long, and goes.</summary>
internal sealed class HornBanner(Node root)
{
    private const int StandSeconds = 30010, StaySeconds = 30013;

    /// <summary>Units a second.</summary>
    private const float Speed = 60;

    private readonly float _width = root.FindDeep("chat_item")!.Get<Widget>()!.Width / 1.7f;
    private float _way, _shownFor;

    public Node Line { get; } = root.FindDeep("chat_item")!;

    /// <summary>It has not been there long enough to be read.</summary>
    public bool IsStanding => root.OwnActive && _shownFor < ConstantsData.GetValue(StandSeconds);

    public void Show(float textWidth)
    {
        (_way, _shownFor, Line.LocalPosition) = (textWidth > _width ? textWidth - _width + 10 : 0, 0, default);
        root.SetActive(false);
        root.SetActive(true);
    }

    public void Hide() => root.SetActive(false);

    public void Update(float seconds)
    {
        if (!root.OwnActive)
        {
            return;
        }
        var run = ((_shownFor += seconds) - ConstantsData.GetValue(StandSeconds)) * Speed;
        Line.LocalPosition = new(-Math.Clamp(run, 0, _way), 0, 0);
        root.SetActive(run < (_way > 0 ? _way + (ConstantsData.GetValue(StaySeconds) * Speed) : 0));
    }
}
