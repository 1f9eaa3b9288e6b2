/*
 * Turns events into speech bubbles and keeps them over their speakers. OnLine and OnEmoji lead to
 * UpdateBubbleInfoField, which gets a node from BubbleSet, fills and sizes it in ShowBubbleMsg and
 * puts it in place. After that Update counts down the time, while CameraLateUpdate supplies the
 * camera, places each bubble anew and tests at intervals whether a button covers it. SetParent
 * must have given a HeadObjectSys first, since its name root holds the bubbles.
 */
using System.Text.RegularExpressions;

namespace Client;

/// <summary>Speech bubbles over the names in the scene.</summary>
public sealed partial class HeadBubbleModule : ISystemModule
{
    private const float PLOT_BUBBLE_MAXTIME = 10, OverName = 0.8f, SecondsBetweenLooks = 0.2f;
    private const int Widest = 305;

    private readonly BubbleSet m_actorBubbleLabels = new(RessType.RT_FightUIItem, "superText_bubble");
    private HeadObjectSys? m_parentInstance;
    /// <summary>
    /// Null until the first CameraLateUpdate; up to then Place keeps bubbles hidden.
    /// </summary>
    private Node? m_bubbleCam;
    private float _lookingIn;

    public enum BubbleType
    {
        TextBubble,
        EmojiBubble,
    }

    public Node? m_bubbleRoot => m_parentInstance?.m_nameRoot;

    public static string? SuperColorStr(string? colorCode) => string.IsNullOrEmpty(colorCode) ? null : $"<c={colorCode.Trim('[', ']')}>";

    /// <summary>
    /// Strips six-digit colours and link tags but keeps the words: "[ff0000]Go [url=a1]there[/url]"
    /// becomes "Go there".
    /// </summary>
    public static string? GetStrContent(string? str) => string.IsNullOrEmpty(str) ? null : ColoursAndLinks().Replace(str, "");

    public static void SetEmojiBubbleText(ActorBubbleField record, string msg) => TarvoUITools.LoadUISprite(record.m_bubbleTrans.FindDeep("bg"), msg, false);

    public override void Init()
    {
        EventSys.Instance.AddHandler(Event.UI_Msg_AddOrUpdateBubbleMsg, OnLine);
        EventSys.Instance.AddHandler(Event.UI_Msg_ShowPlotBubble, OnEmoji);
        EventSys.Instance.AddHandler(Event.UI_Msg_RemoveBubbleMsg, RemoveBubbleInfoField);
        EventSys.Instance.AddHandler(Event.CameraLateUpdate, CameraLateUpdate);
    }

    public override void SetParent(object? instance) => m_parentInstance = instance as HeadObjectSys;

    public override void Reset() => m_actorBubbleLabels.Clear();

    public override void Release()
    {
        Reset();
        EventSys.Instance.RemoveHander(this);
    }

    public override void Update() => m_actorBubbleLabels.Age();

    /// <summary>
    /// Show may return null even with a root: over the limit, the bubble with the least time goes,
    /// and that can be the new one. The 10 seconds of an emoji hold for a new bubble; one that
    /// shows already gets the usual time.
    /// </summary>
    public void UpdateBubbleInfoField(SceneActor? actor, BubbleMsg bubbleMsg, BubbleType type)
    {
        if (actor?.attributeComponent != null && m_bubbleRoot is { } root
            && m_actorBubbleLabels.Show(actor, root, type == BubbleType.EmojiBubble ? PLOT_BUBBLE_MAXTIME : null) is { } bubble)
        {
            SetBubbleInfoField(bubble, bubbleMsg, type);
        }
    }

    /// <summary>
    /// Unlike Reset, this lets a talk of the actor go on to its next line.
    /// </summary>
    public void RemoveBubbleInfoField(SceneActor? actor, bool canDestroy) => m_actorBubbleLabels.Remove(actor);

    [GeneratedRegex(@"\[[0-9a-fA-F]{6}\]|\[url=[0-9a-zA-Z]+\]|\[/url\]")]
    private static partial Regex ColoursAndLinks();

    private static void ShowBubbleMsg(Node bubble, BubbleMsg line, BubbleType type)
    {
        var (text, back) = (bubble.FindDeep("name")!.Get<Label>()!, bubble.FindDeep("bg")!);
        var (font, frame) = (CChatSys.Instance.GetResByFontId(line.FontId), CChatSys.Instance.GetResByBubbleId(line.BubbleId));
        // The width comes before the text, so that lines wrap at 305 before PrintedSize and Height
        // are read for the frame.
        text.Width = Widest;
        text.Text = GetStrContent(CChatSys.Instance.TranslateMsgToBubble(line.Msg)) ?? "";
        // Nodes are reused, so a colour change left from an earlier line has to be switched off
        // when this font has none.
        text.Node.Get<TarvoTweenColor>()?.Enabled = font is { colorCode.Length: > 0 };
        if (font is { colorCode.Length: > 0 })
        {
            BaseUI.AddColorChangeBySplit(text.Node, font.interval, font.colorCode);
        }
        else
        {
            text.Color = frame is { usedcolor.Length: > 0 } ? BaseUI.HexToColor(frame.usedcolor.Trim('[', ']')) : new(0.16f, 0.1f, 0.06f);
        }
        TarvoUITools.LoadUISprite(back, type == BubbleType.EmojiBubble ? "icon_common_qipaobg3" : frame?.icon ?? "morenqipao2", false);
        // Halving, cutting and doubling make the width even, with about 14 to spare on each side:
        // a text 101 wide gives 64.5, cut to 64, and so 128.
        back.Get<Widget>()!.Size = new((int)((text.PrintedSize.X / 2) + 14) * 2, text.Height + 14);
    }

    private void SetBubbleInfoField(ActorBubbleField bubble, BubbleMsg bubbleMsg, BubbleType type)
    {
        ShowBubbleMsg(bubble.m_bubbleTrans, bubbleMsg, type);
        Place(bubble);
        // The bubble has a new size or place, so the next camera pass looks for buttons at once
        // instead of up to 0.2 seconds later.
        _lookingIn = 0;
    }

    private void Place(ActorBubbleField bubble)
    {
        var isThere = bubble.IsSpeakerThere && !EngineObject.IsGone(m_bubbleCam);
        // The first child is switched, while the node's own state belongs to BubbleSet. A covered
        // bubble is hidden but still placed below, so that the next look tests where it now stands
        // and can show it again.
        bubble.m_bubbleTrans.Children[0].SetActive(isThere && !bubble.IsCovered);
        if (isThere)
        {
            m_parentInstance!.SetCharacterNameLabel(bubble.m_SceneActor.viewComponent, bubble.m_bubbleTrans, m_bubbleCam, false, OverName);
            m_parentInstance.FaceCamera(bubble.m_bubbleTrans, m_bubbleCam!);
        }
    }

    private void CameraLateUpdate(Node camera)
    {
        m_bubbleCam = camera;
        _lookingIn -= Clock.Delta;
        foreach (var bubble in m_actorBubbleLabels.Live)
        {
            if (_lookingIn <= 0)
            {
                bubble.IsCovered = LiesBehindButton(bubble.m_bubbleTrans);
            }
            Place(bubble);
        }
        // Reset after the loop, so that all bubbles are tested in the same pass.
        _lookingIn = _lookingIn <= 0 ? SecondsBetweenLooks : _lookingIn;
    }

    /// <summary>Its words would be mixed with those of the button, which hang below it.</summary>
    private static bool LiesBehindButton(Node bubble)
    {
        // What is wider only catches the clicks of a whole screen, as in a story.
        const float Caption = 26, WidestButton = 1000;
        if (Camera.Main is not { } camera || bubble.FindDeep("bg")?.Get<Widget>() is not { } back)
        {
            return false;
        }
        // A bubble that still pops up counts as grown.
        var (grown, foot) = (back.Node.Parent!.Parent!, back.Node.Parent.LocalPosition + back.Node.LocalPosition);
        // Five points along the upper edge, from the left end to the right; steps of 0.25 are
        // exact in binary, so 0.5 is reached.
        for (var x = -0.5f; x <= 0.5f; x += 0.25f)
        {
            var edge = camera.WorldToScreen(grown.ToWorld(foot + new Vector3(back.Size.X * x, back.Size.Y, 0)));
            // Looks 26 scaled pixels above the edge, because a button's words hang below the
            // button: a bubble that touches the words alone counts as covered too.
            if (EventCamera.NodeAt(new(edge.X, edge.Y + (Caption * UiRoot.PixelScale))) is { Layer: LayerConstants.UI } button
                && button.Get<Widget>() is { Size.X: < WidestButton })
            {
                return true;
            }
        }
        return false;
    }

    private void OnLine(SceneActor actor, object line)
    {
        if (BubbleSet.LineOf(line) is { } message)
        {
            UpdateBubbleInfoField(actor, message, BubbleType.TextBubble);
        }
    }

    private void OnEmoji(SceneActor actor, string emoji)
    {
        if (BubbleSet.LineOf(emoji) is { } message)
        {
            UpdateBubbleInfoField(actor, message, BubbleType.EmojiBubble);
        }
    }
}
