namespace Client;

/// <summary>One of the seven attributes that grow with a piece.</summary>
internal sealed record MainAttribute(Func<EquipAttribute, int> Of, int NameText, int IconText)
{
    public static readonly MainAttribute Hit = new(block => block.hit, 1020, 188034);

    /// <summary>All main attributes, in the order in which panels list them.</summary>
    public static readonly MainAttribute[] All =
    [
        new(block => block.hp, 1014, 188031), new(block => block.attack, 1016, 188030), new(block => block.defense, 1018, 188032),
        new(block => block.magicDefense, 1019, 188033), new(block => block.crit, 1021, 188036), Hit, new(block => block.dodge, 1015, 188035),
    ];

    public string Name => TextData.GetText(NameText, "", "");

    public string Icon => TextData.GetText(IconText, "0").Split(ConstantsData.GetSplitStrConstant()).ElementAtOrDefault(2) ?? "";

    /// <summary>The main attributes that a block has.</summary>
    public static MainAttribute[] In(EquipAttribute? block) => Array.FindAll(All, attribute => block != null && attribute.Of(block) > 0);
}
