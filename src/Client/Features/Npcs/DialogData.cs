namespace Client;

/// <summary>The card of someone who can be challenged.</summary>
/// <param name="score">The power that a challenger should have.</param>
public sealed record DialogData(string name, string content, int weaponID, int avatarID, string btnstr, int score, Action? OnBtnClick);
