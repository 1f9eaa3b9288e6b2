namespace Client;

/// <summary>An artifact as the server tells it.</summary>
public sealed class ShenQiData(SCWarArtifactClientInfoRsp info)
{
    private ResShenqi? _config;

    public SCWarArtifactClientInfoRsp m_netData { get; } = info;

    public ShenQiType type { get; } = (ShenQiType)info.type_id;

    public ResShenqi? config => _config ??= RowOf(m_netData);

    public static ResShenqi? RowOf(SCWarArtifactClientInfoRsp? artifact) =>
        artifact == null ? null
            : TableLoader.Instance.Find<ResShenqi>(new ResShenqiID { type = artifact.type_id, grade = artifact.grade, star = artifact.star });
}
