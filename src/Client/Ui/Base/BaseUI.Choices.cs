namespace Client;

public partial class BaseUI
{
    /// <summary>Shows one of the two looks of a tab or a choice.</summary>
    public void ShowChosen(Node? choice, bool isChosen, string chosen = "select", string other = "unselect")
    {
        SetActive(GetTrans(choice, chosen), isChosen);
        SetActive(GetTrans(choice, other), !isChosen);
    }
}
