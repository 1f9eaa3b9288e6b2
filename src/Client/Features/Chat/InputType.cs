namespace Client;

/// <summary>How a line is made.</summary>
public enum InputType
{
    TEXT,
    VOICE,
}
