namespace Client;

/// <summary>A buff that an actor carries.</summary>
[Pending]
public class BaseBuff;
