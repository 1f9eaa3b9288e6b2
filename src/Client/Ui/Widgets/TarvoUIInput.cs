/*
 * Moves a field's label to the left by as much as its text is too wide, each time the field
 * reports a change.
 */
namespace Client;

/// <summary>Keeps the end of what is typed in view, in a field that is narrower than its text.</summary>
public sealed class TarvoUIInput
{
    private const float Margin = 5;

    private readonly Node m_labelTrans;
    private readonly Label? m_label;
    private readonly TextField? m_uiInput;
    private readonly int m_inputWidth;

    public TarvoUIInput(Node inputTrans, Node labelTrans, int inputWidth)
    {
        (m_labelTrans, m_inputWidth) = (labelTrans, inputWidth);
        (m_uiInput, m_label) = (inputTrans.Get<TextField>(), labelTrans.Get<Label>());
        // Registered first, so callbacks that are added later run after the label has moved.
        RegisterOnChangeCallBack(UpdateInputTextPos);
    }

    public void RegisterOnChangeCallBack(Action? cb)
    {
        if (m_uiInput != null)
        {
            m_uiInput.Changed += cb;
        }
    }

    public void UpdateInputTextPos()
    {
        if (m_label != null)
        {
            // A label 130 wide in a field of 100 goes to 100 - 130 - 5 = -35; one that fits goes
            // back to 0.
            m_labelTrans.LocalPosition = new Vector3(m_label.Width > m_inputWidth ? m_inputWidth - m_label.Width - Margin : 0, 0, 0);
        }
    }
}
