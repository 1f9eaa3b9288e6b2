namespace tarvo_resource;

/// <summary>The kinds of <see cref="ResMount"/>. Players own the first two; the last is lent for a task or a feast.</summary>
public enum MountType
{
    MT_Default = 1,
    MT_Guild,
    MT_Cargo,
}
