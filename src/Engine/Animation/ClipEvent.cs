namespace Engine;

/// <summary>Calls the method of this name on the components of the animator's node when the clip passes the time (in seconds).</summary>
public readonly record struct ClipEvent(float Time, string Method, string Text = "", float Number = 0);
