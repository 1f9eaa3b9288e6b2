namespace Client;

/// <summary>Lets whoever reckons something anew do so only after the server has said something, and at most once a second.</summary>
public sealed class ServerNews
{
    private int _received = -1;
    private double _taken = double.MinValue;

    /// <summary>Something else has changed: the next frame reckons anew, if somebody plays.</summary>
    public void Renew() => (_received, _taken) = (-1, double.MinValue);

    /// <summary>True once after news have come. Nobody plays before the first map shows, so nothing is to be reckoned.</summary>
    public bool Take()
    {
        if (CNetSys.Instance?.NetStateConnect?.Received is not { } received || received == _received || Clock.RealTime < _taken + 1
            || CAccMgr.Instance is not { HasPlayer: true, isRealUserInfo: true } || !HandleLoadingWindow.m_loadingOver
            || ActorManager.Instance?.GetHeroActor() == null)
        {
            return false;
        }
        (_received, _taken) = (received, Clock.RealTime);
        return true;
    }
}
