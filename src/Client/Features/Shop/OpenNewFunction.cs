namespace Client;

/// <summary>Stores that a patron's rank opens.</summary>
public enum OpenNewFunction
{
    OpenStoreLv2,
    OpenStoreLv3,
    OpenStoreLv4,
}
