namespace Client;

/// <summary>Hangs the camera of cut-scenes on a node of the scene.</summary>
public sealed class CameraSetParentTrigger : InstantTrigger
{
    protected override void Act()
    {
        if (Tagged is { } root && MoveCameraEvent.GetCurrentTransform() is { } rig)
        {
            Hang(rig, NodeIn(root));
            rig.FindDeep("113")?.LocalRotation = Quaternion.Identity;
        }
    }
}
