namespace Client;

/// <summary>What an actor and its network commands tell each other: to be sent to the area server, or received from it.</summary>
public interface CommandEvent;
