using tarvo_resource;

namespace Client;

/// <summary>Rates the hero's features and says where to grow.</summary>
[Pending]
[RegisterSystem(typeof(StrengthenSys), isInitNeed: false)]
public sealed class StrengthenSys : TCoreSystem<StrengthenSys>
{
    public void ReportGoStrongInfo() { }

    public bool CheckGoStrong() => false;

    public List<GoStrongerGuide> GetGoStrongerGuideList() => [];

    public const int rightNum = 10;

    public bool isShowStrengthenRP => false;

    public void CheckItemRedPoint(int index) { }

    public void GetGradeList() { }
}
