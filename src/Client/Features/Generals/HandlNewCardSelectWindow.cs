namespace Client;

/// <summary>Chooses who fights beside the hero.</summary>
[Pending]
public sealed class HandlNewCardSelectWindow : WindowRoot
{
    public static void PickFight(CCardSys.CCardState state) => ShowNotOpenYet();
}
