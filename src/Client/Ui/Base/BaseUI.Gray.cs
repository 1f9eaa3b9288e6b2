namespace Client;

public partial class BaseUI
{
    private static readonly Color s_grayEffect = new(24 / 255f, 24 / 255f, 24 / 255f);

    private readonly Dictionary<Widget, Color> m_grayWidgetDic = [];

    /// <summary>Gives a node and all below it the look of what can't be used now, or takes it away.</summary>
    /// <param name="node">The node.</param>
    /// <param name="gray">On or off.</param>
    /// <param name="untouchable">Also switch clicks off, or on again.</param>
    /// <param name="touchInChild">Those on the nodes below, too.</param>
    public virtual void SetGray(Node? node, bool gray, bool untouchable, bool touchInChild) => SetGrayWork(node, gray, untouchable, touchInChild, true);

    public virtual void SetGray(Node? node, bool gray, bool untouchable = true) => SetGrayWork(node, gray, untouchable, false, true);

    public virtual void SetGrayApplyGradient(Node? node, bool gray, bool untouchable, bool touchInChild, bool applyGradient) =>
        SetGrayWork(node, gray, untouchable, touchInChild, applyGradient);

    /// <summary>One widget; one whose name holds "NOGRAY" keeps its colour. Greying twice keeps the first colour in mind.</summary>
    public void SetGray(Widget? widget, bool gray)
    {
        if (widget == null || widget.Node.Name.Contains("NOGRAY") || widget.IsGrayNow == gray)
        {
            return;
        }
        widget.IsGrayNow = gray;
        if (!gray)
        {
            widget.Color = m_grayWidgetDic.Remove(widget, out var color) ? color : Color.White;
            return;
        }
        m_grayWidgetDic.TryAdd(widget, widget.Color);
        var level = widget is Label { BitmapFont: null } ? 161 / 255f : 0;
        widget.Color = new(level, level, level);
    }

    private void SetGrayWork(Node? node, bool gray, bool untouchable, bool touchInChild, bool applyGradient)
    {
        if (node == null)
        {
            return;
        }
        foreach (var widget in node.GetAllBelow<Widget>(withInactive: true))
        {
            if (widget is Label label)
            {
                GrayEffect(label, gray, applyGradient);
            }
            SetGray(widget, gray);
        }
        if (untouchable)
        {
            SetTouch(node, touchInChild, !gray);
        }
    }

    private static void GrayEffect(Label label, bool gray, bool applyGradient)
    {
        if (gray && label.EffectColor != s_grayEffect)
        {
            (label.TemplateEffect, label.TemplateEffectColor, label.TemplateGradient) = (label.Effect, label.EffectColor, label.Gradient);
            // Grey letters on a grey button can be read by their rim.
            (label.Effect, label.EffectColor, label.Gradient) = (TextEffect.Outline, s_grayEffect, false);
        }
        else if (!gray && label.IsGrayNow)
        {
            (label.Effect, label.EffectColor, label.Gradient) = (label.TemplateEffect, label.TemplateEffectColor, applyGradient && label.TemplateGradient);
        }
    }
}
