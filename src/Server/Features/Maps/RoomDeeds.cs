namespace Server;

/// <param name="Answer">What the player gets; whoever keeps something in the room adds it.</param>
/// <param name="IsFirst">He has just signed in.</param>
public sealed record RoomEntered(Visitor Visitor, SCPackageBody Answer, bool IsFirst) : Deed(Visitor.Role);

public sealed record RoomLeft(Visitor Visitor) : Deed(Visitor.Role);

public sealed record Moved(Visitor Visitor, Possition From) : Deed(Visitor.Role);

/// <summary>A skill, a hit or a ride that the player's client reports. Those in sight have been told.</summary>
public sealed record Acted(Visitor Visitor, CSActivityViewActState State) : Deed(Visitor.Role);
