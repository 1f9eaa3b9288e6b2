/*
 * Presents recruit lines with name and time inside the row text. System lines get six more blanks
 * there, matched in RowName.
 */
namespace Client;

public sealed class ChatRecruitChannelFacotry() : ChatChannelFactory(400633, 62026, 62039)
{
    protected override string RowText =>
        $"{Gap(11)}{Gap(13, touxianStr.Length > 0)}{(IsOfSystem ? Gap(6) : "[f82b2b]")}[fabb25]{Named(Name)}[d1ddec]: {base.RowText}  [a1a1a1]{GetTimeStr()}";

    protected override string StripName => IsOfSystem ? Gap(5) + Named(GetWindowChannelStr()) + Name : base.StripName;

    protected override string RowName => Gap(6, IsOfSystem) + base.RowName;
}
