namespace Client;

/// <summary>What becomes of an invitation to a team, by what the player is doing.</summary>
public enum TeamInviteHanlder
{
    noshow = 0,
    showInNotice = 1,
    show = 5123,
    cancelMatch = 1600685,
    exitJingZhouWait = 2610771,
    exitSaima = 2610826,
}
