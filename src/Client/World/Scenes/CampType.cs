namespace Client;

/// <summary>The sides of a fight. White is nobody's enemy; black are things to break.</summary>
public enum CampType
{
    RedCamp = 0,
    BlueCamp = 1,
    GreenCamp = 2,
    BlackCamp = 3,
    WhiteCamp = 4,
    Num = 5,
}
