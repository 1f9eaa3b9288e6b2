namespace Client;

/// <summary>What the main screen waits for after signing in.</summary>
[Flags]
public enum StartData
{
    None = 0,
    Bag = 1,
    Role = 2,
    Features = 4,
    Asked = 8,
    Scripts = 16,
    Diamonds = 32,
    SecondStep = 64,
    Chat = 128,
    Equipment = 256,
    Tasks = 512,
    All = 1023,
}
