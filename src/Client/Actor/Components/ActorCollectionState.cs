namespace Client;

public enum ActorCollectionState
{
    Disable = 0,
    Collectable = 1,
    Collecting = 2,
    Collected = 3,
}
