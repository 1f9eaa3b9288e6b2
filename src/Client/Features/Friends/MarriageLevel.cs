namespace Client;

/// <summary>How grand a wedding is: the key of its row, and the "carat" of messages.</summary>
public enum MarriageLevel
{
    low = 1,
    medial = 2,
    high = 3,
}
