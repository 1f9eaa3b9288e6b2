using System.Text.RegularExpressions;

namespace Client;

public static partial class TarvoUITools
{
    /// <summary>Widgets with this in their names do not count where a tree is measured.</summary>
    internal const string NoRect = "ignoreRect";

    /// <summary>Sets a text that stands in the scene, with an outline of copies behind it.</summary>
    public static void SetTextMesh(Node? node, string text, bool isOutline = false)
    {
        const string Outline = "TextMeshOutline";
        if (!IsThere(node) || node.GetBelow<TextMesh>(withInactive: true) is not { } mesh)
        {
            return;
        }
        mesh.Text = text.Replace("\\n", "\n");
        if (!isOutline || (Below(mesh.Node, Outline) ?? MakeChild(mesh.Node, RessType.RT_UIItem, Outline)) is not { } outline)
        {
            return;
        }
        var plain = WithoutColors(mesh.Text);
        foreach (var copy in outline.Children.Select(child => child.Get<TextMesh>()).OfType<TextMesh>())
        {
            copy.Font = mesh.Font;
            copy.FontSize = mesh.FontSize;
            copy.CharacterSize = mesh.CharacterSize;
            copy.Alignment = mesh.Alignment;
            copy.Pivot = mesh.Pivot;
            (copy.Text, copy.Depth) = (plain, mesh.Depth - 1);
        }
    }

    /// <summary>A text for the scene without its colour tags.</summary>
    public static string WithoutColors(string text) => ColorTags().Replace(text, "");

    /// <summary>Five stars that turn into moons from six on.</summary>
    public static void SetStar(Node starTrans, Node moonTrans, int count)
    {
        const int RowLength = 5;
        var moons = Math.Max(count - RowLength, 0);
        starTrans.SetActive(true);
        moonTrans.SetActive(moons > 0);
        var (stars, moonNodes) = (sortTransChildsByName(starTrans), sortTransChildsByName(moonTrans));
        for (var i = 0; i < stars.Count; i++)
        {
            stars[i].SetActive(i >= moons);
            HideOrShow(stars[i], "starlight", i < count);
            HideOrShow(stars[i], "starBack", i >= count);
        }
        for (var i = 0; i < moonNodes.Count; i++)
        {
            moonNodes[i].SetActive(i < moons);
        }
    }

    /// <summary>The rectangle round all widgets of a tree, as seen from above the node. Those named "ignoreRect" do not count.</summary>
    public static (Vector2 Min, Vector2 Max) GetRect(Node node, bool withIgnored = false)
    {
        Vector2 min = new(65536), max = new(-65536);
        foreach (var widget in node.GetAllBelow<Widget>())
        {
            if (withIgnored || !widget.Node.Name.Contains(NoRect, StringComparison.Ordinal))
            {
                var place = Vector2.Zero;
                for (var at = widget.Node; at != null && at != node.Parent; at = at.Parent)
                {
                    place += new Vector2(at.LocalPosition.X, at.LocalPosition.Y);
                }
                (min, max) = (Vector2.Min(min, place + widget.Min), Vector2.Max(max, place + widget.Max));
            }
        }
        return (min, max);
    }

    /// <summary>Places the open list of a choice, in the room of its window.</summary>
    public static void SetPopupPos(Node node, float startX, float startY)
    {
        const float Gap = 20;
        if (Below(node, "Drop-down List") is { } list)
        {
            var window = FindWindowTrans(node)?.Get<WindowRoot>();
            var shift = window == null ? 0 : TarvoUILayerMgr.GetWindowLocalPosition(new(window.m_currentWindowEnum, window.m_windowName)).Y;
            list.LocalPosition = list.LocalPosition with { X = startX, Y = startY + list.GetAllBelow<Label>().Sum(label => label.Height) + Gap + shift };
        }
    }

    /// <summary>How long ago something was, in its largest unit.</summary>
    /// <param name="startTime">Server time in seconds.</param>
    public static string ReadableStrFromTime(int startTime)
    {
        const int JustNow = 400274;
        var passed = (int)(TimerSys.Instance.GetCurrentDateTimeLong() - startTime);
        foreach (var (unit, text) in ((int, int)[])[(2419200, 400269), (604800, 400270), (86400, 400271), (3600, 400272), (60, 400273), (1, 400275)])
        {
            if (passed >= unit)
            {
                return passed / unit + TextData.GetText(text);
            }
        }
        return TextData.GetText(JustNow);
    }

    public static bool IsIncludeChinese(string? text) => text?.Any(isChinese) == true;

    public static bool isChinese(char letter) => letter is >= '\u4e00' and <= '\u9fa5';

    private static void HideOrShow(Node node, string name, bool show) => Below(node, name)?.SetActive(show);

    [GeneratedRegex("<color=#[0-9a-f]{6}>|</color>")]
    private static partial Regex ColorTags();
}
