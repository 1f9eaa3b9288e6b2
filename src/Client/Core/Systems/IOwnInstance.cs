namespace Client;

/// <summary>Lets the registry publish a system only once its constructor is through, as other threads may look for it at any time.</summary>
internal interface IOwnInstance
{
    void BecomeInstance();
}
