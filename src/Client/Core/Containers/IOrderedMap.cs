namespace Client;

/// <summary>A map with an order of its keys, for those who don't know its types.</summary>
public interface IOrderedMap
{
    IList OrderedKeys { get; }

    IDictionary Map { get; }
}
