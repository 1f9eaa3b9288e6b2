namespace Client;

/// <summary>The left half: the hero with what he wears, and the panel of his suit.</summary>
public sealed partial class WeaponMainUIWindow
{
    [Pending]
    public void RefreshPlayerModel() { }

    /// <summary>The armour, both weapons and the button that swaps them.</summary>
    [Pending]
    private void RefreshSlots() { }

    /// <summary>The next opening builds the hero's model anew.</summary>
    [Pending]
    private void ForgetPlayerModel() { }

    /// <summary>The button of the weapon's element, where the game has elements.</summary>
    [Pending]
    private void ShowWeaponElement(bool show) { }

    [Pending]
    private void OnEquipClicked(int pos) => ShowNotOpenYet();

    [Pending]
    private void OnSwitchWeaponClicked() => ShowNotOpenYet();

    [Pending]
    private void ChangeToSuit() { }

    [Pending]
    private void OnClickBackToPack() => SetActive("pack", true);

    [Pending]
    private void RefreshSuitBar() { }

    [Pending]
    private void OnSuitDetailClicked() => ShowNotOpenYet();

    [Pending]
    private void OnSuitDropClicked() { }

    /// <summary>A level of the suit, or a line of its list of stars; any other click closes that list.</summary>
    [Pending]
    private void HandleSuitClick(Node obj) { }
}
