namespace Client;

/// <summary>What goes on around the hero decides how far the game's own view is.</summary>
public enum DefaultCameraDistance
{
    Normal = 0,
    Fight = 1,
    Boss = 2,
}
