namespace Client;

public enum RadialBlurType
{
    /// <summary>Grows and stays; skills can't replace it.</summary>
    enhance,

    /// <summary>Lets one that stays go.</summary>
    reduce,

    /// <summary>Grows and goes.</summary>
    vary,

    /// <summary>Grows and stays.</summary>
    all,
}
