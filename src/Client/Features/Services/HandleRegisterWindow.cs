/*
 * Shows one of two panels by state, and both feed the same three fields through Changed handlers
 * set in CreateWindow. Both buttons run checkUserNameLegal on those fields, which shows a tip for
 * the first fault it finds. Only registering goes on from there, to the wait window.
 */
namespace Client;

/// <summary>Checks name and password of an account that is to be made (state 0) or bound (1). It sends nothing.</summary>
public sealed class HandleRegisterWindow : WindowRoot
{
    private const int Register = 0, Bind = 1, Waiting = 2;
    private const int NoNameText = 1141, LengthText = 1138, NoPasswordText = 120007, DifferText = 120006;

    private string m_userName = "", m_firstPwd = "", m_secPwd = "";

    /// <summary>
    /// True for an empty text as well; checkUserNameLegal catches an empty name earlier.
    /// </summary>
    public static bool isLegalCharacters(string text) =>
        text.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '.' or '@' or '_');

    protected override void Opened(int state) => InitWindowDetail(state);

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "registerBtn":
                HandleRegisterBtn();
                break;
            case "bindAccBtn":
                HandleBindAccBtn();
                break;
            case "closeBtn":
                CloseSelf();
                break;
        }
    }

    public bool checkUserNameLegal()
    {
        // The first fault wins, so "ab" without a password reports the length. One empty password
        // counts as a difference, two as none given. 0 means no fault.
        var fault = m_userName == "" ? NoNameText
            : m_userName.Length is < 3 or > 18 ? LengthText
            : m_firstPwd == "" && m_secPwd == "" ? NoPasswordText
            : m_firstPwd != m_secPwd ? DifferText
            : !isLegalCharacters(m_userName) ? (int)EnumText.ET_CHRNAMEILLEGAL
            : 0;
        if (fault != 0)
        {
            ShowTips(fault);
        }
        return fault == 0;
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        foreach (var panel in (string[])["register_root", "bond_root"])
        {
            Watch("UserName", text => m_userName = text);
            Watch("firstPassWord", text => m_firstPwd = text);
            Watch("secPassWord", text => m_secPwd = text);

            void Watch(string input, Action<string> keep)
            {
                // Both panels use the same input names, so each field has to be looked up within
                // its panel.
                var field = GetTrans(panel, input)!.Get<TextField>()!;
                field.Changed = () => keep(field.Value);
            }
        }
    }

    private void InitWindowDetail(int state)
    {
        SetActive("register_root", state == Register);
        SetActive("bond_root", state == Bind);
        // Another state has no panel: both are hidden by now, and the window closes.
        if (state is not (Register or Bind))
        {
            CloseSelf();
        }
    }

    private void HandleRegisterBtn()
    {
        if (checkUserNameLegal())
        {
            OpenWindow(TarvoWindowEnum.wait_ui_window, Waiting);
        }
    }

    private void HandleBindAccBtn() => checkUserNameLegal();
}
