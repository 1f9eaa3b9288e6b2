namespace Client;

/// <summary>How large faces are drawn.</summary>
public enum EmotionType
{
    PIXEL_30 = 1,
    PIXEL_20,
}
