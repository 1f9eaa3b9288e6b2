using UiBox = Client.HeadNameModule.UiBox;

namespace Client;

/// <summary>How large the label is and which part of the picture it takes.</summary>
public partial class FieldActorHeadName
{
    /// <summary>Far away, a name is enough.</summary>
    private const float LeastSizeOfTitles = 0.85f;

    /// <summary>Farther than any name is shown, so that whoever has a bar comes before those who have none.</summary>
    private const float FarthestSight = 1000;

    private Panel? _panel;
    private Node? _plate;
    private Label? _name;
    private Node? _titleGroup;
    private Widget? _titleLine;
    private Vector2 _pixel;
    private Vector2 _spot;
    private float _size = 1;
    private float _alpha = 1;

    /// <summary>How far above its place it shall stand, and does.</summary>
    private float _lift, _lifted;
    private Node[] _words = [];
    private bool _showsWords = true;

    /// <summary>Whether a townsman has something to do for the player.</summary>
    internal Node? Mark { get; private set; }

    /// <summary>Where the template has put the letters, in units from the point over the head.</summary>
    internal Vector2 PlatePlace { get; private set; }

    /// <summary>A nearer name lies there.</summary>
    internal bool IsCovered { get; set; }

    /// <summary>It has vanished behind others, so it may stay where it is.</summary>
    internal bool IsInvisible => _alpha == 0;

    /// <summary>How far before the camera it stands.</summary>
    internal float Depth { get; private set; }

    /// <summary>The upper edge of its name, and of those that stand on it.</summary>
    internal float Top { get; set; }

    internal bool IsTitleShown => _titleGroup is { OwnActive: true };

    internal bool IsHeros => sceneActor?.m_IsHero == true;

    /// <summary>Tells more than a name.</summary>
    internal bool MustShow => this is FieldRiderHeadName || IsHeros || Mark is { OwnActive: true };

    /// <summary>Lower ranks get their room first.</summary>
    internal float Rank => MustShow ? 0 : ShowHP ? Depth / FarthestSight : Depth + 1;

    internal UiBox NameBox => Box(_name?.PrintedSize ?? default, 0);

    internal UiBox TitleBox => Box(_titleLine switch
    {
        Label line => line.PrintedSize,
        { } picture => picture.Size,
        _ => default,
    }, _titleGroup?.LocalPosition.Y ?? 0);

    /// <summary>The pixel next to a point of the picture. It stays the same one as long as it is near, so that names don't tremble.</summary>
    internal Vector2 ToPixel(Vector2 point)
    {
        const float Near = 0.7f;
        _pixel = new(
            Math.Abs(point.X - _pixel.X) < Near ? _pixel.X : MathF.Round(point.X),
            Math.Abs(point.Y - _pixel.Y) < Near ? _pixel.Y : MathF.Round(point.Y));
        return _pixel;
    }

    /// <summary>Makes room for the hero's name and title. Only players do, who would not be seen beside him.</summary>
    internal void StandOver(FieldActorHeadName? own)
    {
        _lift = 0;
        if (own != null && !MustShow && sceneActor is PlayerActor && (NameBox.Meets(own.NameBox) || NameBox.Meets(own.TitleBox)))
        {
            _lift = Math.Max(own.NameBox.Max.Y, own.IsTitleShown ? own.TitleBox.Max.Y : 0) - NameBox.Min.Y;
        }
    }

    /// <summary>Goes on to where it shall stand, and tells how far up that is now.</summary>
    internal float Rise(float seconds)
    {
        const float UnitsASecond = 240;
        return _lifted += Math.Clamp(_lift - _lifted, -UnitsASecond * seconds, UnitsASecond * seconds);
    }

    /// <summary>The middle of its lower edge, from the middle of the picture, in units of the interface.</summary>
    internal void Stand(Vector2 spot, float depth)
    {
        (_spot, Depth) = (spot, depth);
        Top = NameBox.Max.Y;
    }

    /// <summary>Takes a new size when it differs by a whole step.</summary>
    internal void Resize(float size, float step)
    {
        if (_plate != null && (Math.Abs(size - _size) >= step || (size == 1 && _size != 1)))
        {
            _size = size == 1 ? 1 : MathF.Round(size / step) * step;
            _plate.LocalScale = new(_size);
        }
    }

    /// <summary>Goes on appearing or vanishing.</summary>
    internal void Fade(float share)
    {
        ShowWords(!(IsCovered && ShowHP));
        var wanted = IsCovered && !ShowHP ? 0f : 1f;
        if (_panel != null && _alpha != wanted)
        {
            _panel.Alpha = _alpha = wanted > _alpha ? Math.Min(_alpha + share, 1) : Math.Max(_alpha - share, 0);
        }
    }

    /// <summary>The title shows only where there is room.</summary>
    internal void ShowTitle(bool hasRoom) => _titleGroup?.SetActive(hasRoom && _size > LeastSizeOfTitles);

    /// <summary>The title is a line of text, or a picture; null for none.</summary>
    internal void TakeTitle(Node? group, Widget? line) => (_titleGroup, _titleLine) = (group, line);

    /// <summary>Whoever has a bar of health keeps it when his name gives way to a nearer one.</summary>
    private void ShowWords(bool shows)
    {
        if (_showsWords != shows)
        {
            _showsWords = shows;
            foreach (var part in _words)
            {
                part.LocalScale = shows ? Vector3.One : default;
            }
        }
    }

    private void TakePlate()
    {
        _panel = m_nameTrans!.Children[0].Get<Panel>();
        _plate = m_nameTrans.FindDeep("plate");
        PlatePlace = _plate?.LocalPosition is { } place ? new(place.X, place.Y) : default;
        _name = m_label?.Find("name")?.Get<Label>();
        Mark = m_nameTrans.FindDeep("icon");
        (_size, _alpha, _lift, _lifted, IsCovered) = (1, 1, 0, 0, false);
        _words = [.. _plate?.Children.Where(part => part.Name is "label" or "title" or "flag" or "before_rank") ?? []];
        _showsWords = false;
        ShowWords(true);
        _plate?.LocalScale = Vector3.One;
        _panel?.Alpha = 1;
    }

    private UiBox Box(Vector2 printed, float above)
    {
        var size = printed * _size;
        above = (above * _size) + _lift;
        return new(_spot + new Vector2(-size.X / 2, above), _spot + new Vector2(size.X / 2, above + size.Y));
    }
}
