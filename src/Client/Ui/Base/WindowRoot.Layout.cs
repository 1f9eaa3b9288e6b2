namespace Client;

public partial class WindowRoot
{
    public delegate void uiInputOnChangeCB(string value);

    public static Vector2 GetWidgetVec(Node? trans) => trans?.Get<Widget>()?.Size ?? default;

    /// <summary>Left, top, right and bottom as seen from a node above, or else from the widget's parent.</summary>
    public static Vector4 GetWidgetBounds(Widget uiwidget, Node? rootTrans = null)
    {
        var node = uiwidget.Node;
        if (!node.OwnActive)
        {
            return default;
        }
        var at = rootTrans == null || rootTrans == node ? node.LocalPosition : rootTrans.ToLocal(node.Origin);
        return new(at.X + uiwidget.Min.X, at.Y + uiwidget.Max.Y, at.X + uiwidget.Max.X, at.Y + uiwidget.Min.Y);
    }

    /// <summary>Fits a background round all widgets on and below a node beside it.</summary>
    /// <param name="bgTrans">The background.</param>
    /// <param name="widgetRoot">What it lies behind.</param>
    /// <param name="board">The margins: left, top, right, bottom.</param>
    public static void AutoSetBgScale(Node? bgTrans, Node? widgetRoot, Vector4 board)
    {
        if (bgTrans?.Get<Widget>() is not { } background || widgetRoot?.Parent is not { } space
            || WidgetBounds.Of(widgetRoot, space) is not { IsEmpty: false } room)
        {
            return;
        }
        var (min, max) = (room.Min - new Vector3(board.X, board.W, 0), room.Max + new Vector3(board.Z, board.Y, 0));
        bgTrans.LocalPosition = new((min.X + max.X) / 2, (min.Y + max.Y) / 2, bgTrans.LocalPosition.Z);
        (background.Width, background.Height) = ((int)(max.X - min.X), (int)(max.Y - min.Y));
    }

    /// <summary>Moves a node so that what it shows is centred.</summary>
    /// <param name="type">0 only sideways, 1 only up and down, else both.</param>
    public static void SetMiddle(Node? trans, Vector2 off_set_adjust, int type)
    {
        if (trans != null)
        {
            var (min, max) = TarvoUITools.GetRect(trans);
            var offset = off_set_adjust - ((min + max) / 2);
            trans.LocalPosition += new Vector3(type == 1 ? 0 : offset.X, type == 0 ? 0 : offset.Y, 0);
        }
    }

    public static void SetParentAndReset(Node? self, Node? parent)
    {
        if (parent != null)
        {
            TarvoUITools.SetParent(parent, self);
            SetLayer(self, parent.Layer);
        }
    }

    /// <summary>Up to five stars; from six on, moons take their places.</summary>
    public static void SetStar(Node starTrans, Node moonTrans, int star)
    {
        const int RowLength = 5;
        var moons = Math.Max(star - RowLength, 0);
        moonTrans.SetActive(moons > 0);
        foreach (var (i, node) in sortTransChildsByName(starTrans).Index())
        {
            node.SetActive(i >= moons && i < star);
        }
        foreach (var (i, node) in sortTransChildsByName(moonTrans).Index())
        {
            node.SetActive(i < moons);
        }
    }

    public static List<Node> sortTransChildsByName(Node trans) => TarvoUITools.sortTransChildsByName(trans);

    /// <summary>Sets the text if the node's own switch is on, whether it is seen or not.</summary>
    public static void SetLabelSelfActive(Node? trans, string txt)
    {
        if (trans is not { OwnActive: true })
        {
            return;
        }
        if (trans.Get<Label>() == null)
        {
            Log.Warning($"{trans} has no label of its own.");
        }
        SetLabel(trans, txt);
    }

    /// <summary>Makes a sprite a little wider than what it lies behind.</summary>
    public void ResetSpriteSize(Node? trans, Vector2 size)
    {
        const int Margin = 5;
        if (trans == null)
        {
            Log.Error("ResetSprite is null , " + Node.Name);
        }
        else if (trans.Get<Sprite>() is { } sprite)
        {
            (sprite.Width, sprite.Height) = ((int)size.X + Margin, (int)size.Y);
        }
    }

    public void ResetSpriteSize(Node? trans, int width) => ResetSpriteSize(trans, GetWidgetVec(trans) with { X = width });

    public static void PlayAndStopTweens(Node? trans, bool isPlay) => trans?.GetAllBelow<Tween>().ForEach(tween => Rewind(tween, isPlay));

    public static void SetDesAndPlayTweenRotation(Node? trans, Vector3 des)
    {
        if (trans?.Get<TweenRotation>() is { } turn)
        {
            (turn.From, turn.To) = (trans.LocalAngles, des);
            turn.Restart();
        }
    }

    public static void PlayTweenAlpha(Node? trans, float from, float to, double duration)
    {
        if (trans?.GetOrAdd<TweenAlpha>() is { } fade)
        {
            (fade.From, fade.To, fade.Duration) = (from, to, (float)duration);
            fade.Restart();
        }
    }

    /// <summary>Plays both lists; what hides is put back at its end.</summary>
    /// <returns>The seconds until all of that is over.</returns>
    public static float PlaySysFightAnimation(List<Tween>? showTweenLs, List<Tween>? hideTweenLs)
    {
        float longest = 0;
        foreach (var tween in hideTweenLs ?? [])
        {
            Rewind(tween, true);
            longest = Math.Max(longest, tween.Duration);
            TimerSys.Instance.AddTimerEventByLeftTime(() =>
            {
                if (!tween.IsDestroyed)
                {
                    tween.Show(0);
                    tween.Enabled = false;
                }
            }, tween.Duration);
        }
        showTweenLs?.ForEach(tween => Rewind(tween, true));
        return longest;
    }

    public static void SetInputStartLabel(Node? trans, string value) => trans?.GetBelow<TextField>(withInactive: true)?.Value = value;

    /// <summary>From now on only this callback hears of changes.</summary>
    public static void AddInputChangeDelegate(Node? trans, uiInputOnChangeCB cb)
    {
        if (trans?.GetBelow<TextField>(withInactive: true) is { } field)
        {
            field.Changed = () => cb(field.Value);
        }
    }

    private static void Rewind(Tween tween, bool play)
    {
        tween.ResetToStart();
        tween.Enabled = play;
    }
}
