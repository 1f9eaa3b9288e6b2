/*
 * Loads an effect prefab through the resource pool and hangs it on the current camera node once it
 * arrives. The path adapted to the quality setting is asked for first; the last callback asks the
 * actor pool for the plain path, with the same Show as receiver.
 */
namespace Client;

/// <summary>Hangs an effect before the camera of cut-scenes.</summary>
public sealed class CameraFxTrigger : InstantTrigger
{
    protected override void Act()
    {
        if (MoveCameraEvent.GetCurrentCamera()?.Node is not { } eye || Row.animName.Length == 0)
        {
            return;
        }
        void Show(InstanceObject? instance, string? error, string path, object? param, bool isReuse)
        {
            // Loading may end after the camera is gone, so the node taken at the start is checked
            // again here.
            if (instance?.m_GameObject is { } effect && !eye.IsDestroyed)
            {
                effect.GetOrAdd<ActorEffectController>().Init(null, instance, false, 0, Seconds(Row.param1), skillSeq: -1);
                Hang(effect, eye);
            }
        }
        var plain = $"{ResourcePathConst.SKILL_ITEM_PATH}{Row.animName}.prefab";
        SceneSys.Instance.ResourcePool.CreateInstance(
            QualitySys.Instance.ModifyResourcePathByQualitySet(QualityType.PlayerQuality, plain, true, true), Show, null, false,
            (_, _, _) => ActorManager.Instance.ActorInstancePool.CreateInstance(plain, Show, null, false));
    }
}
