namespace Client;

/// <summary>The ready check for a dungeon. It goes on while the player is under way, and stands before him again when he arrives.</summary>
public partial class TeamSys
{
    private readonly HashSet<long> _readyMates = [];
    private TimeCount? _checkLeft;

    /// <summary>Seconds until the check is over; null when none runs.</summary>
    public double? CheckLeft => _checkLeft?.Value is > 0 and var left ? left : null;

    public bool IsReady(long rid) => _readyMates.Contains(rid);

    public void BeginCheck()
    {
        EndCheck();
        var left = _checkLeft = new() { Value = ConstantsData.GetValue(EnumConstants.OnlineFuben_AffirmLabelTimeCount) };
        QuestionSys.Instance.Ask(new(TarvoWindowEnum.newteam_affirm_ui_window) { Ends = Clock.RealTime + left.Value, IsWanted = () => _checkLeft == left });
    }

    /// <summary>Somebody has said no, or all have said yes.</summary>
    public void EndCheck()
    {
        _checkLeft = null;
        _readyMates.Clear();
    }

    private void OnMateReady(SCPackage msg)
    {
        if (_checkLeft != null && msg.body?.teamPVEReady is { } ready && _readyMates.Add(ready.rid) && m_teamInfo?.members.TrueForAll(member => IsReady(member.rid)) == true)
        {
            EndCheck();
        }
    }
}
