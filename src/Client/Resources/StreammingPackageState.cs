/*
 * Stages of fetching the streamed content; StreammingPackageSys.CurrentState always gives None.
 */
namespace Client;

public enum StreammingPackageState
{
    None = 0,
    ConfigFetched = 2,
}
