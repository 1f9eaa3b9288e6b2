using tarvo_resource;

namespace Client;

/// <summary>An artifact as the server tells it.</summary>
public sealed class ShenQiData(SCWarArtifactClientInfoRsp info)
{
    private ResShenqi? _config;

    public ShenQiType type => (ShenQiType)info.type_id;

    public ResShenqi? config => _config ??= TableLoader.Instance.Find<ResShenqi>(new ResShenqiID { type = info.type_id, grade = info.grade, star = info.star });
}
