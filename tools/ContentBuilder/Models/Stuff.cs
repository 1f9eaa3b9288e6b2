namespace ContentBuilder;

/// <summary>What people, animals, clothes and arms are made of. Each is a band of the <see cref="FigurePicture"/>, which runs round a piece.</summary>
internal enum Stuff
{
    /// <summary>Stuff without any pattern.</summary>
    Plain,

    /// <summary>In folds, with a stitched hem at its lower edge.</summary>
    Cloth,

    /// <summary>Woven with clouds, a broad border at its lower edge.</summary>
    Silk,

    /// <summary>Sewn at both ends, and worn there.</summary>
    Leather,

    /// <summary>A plate whose lower edge shines.</summary>
    Steel,

    /// <summary>Rows of small plates, laced together.</summary>
    Scales,

    Hair,

    /// <summary>A blade, from a sharp edge to the fuller in its middle.</summary>
    Blade,

    /// <summary>One beside the other, their quills up.</summary>
    Feather,

    /// <summary>Short hair that lies along the body.</summary>
    Fur,
}
