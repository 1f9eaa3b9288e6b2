namespace Client;

/// <summary>Gives the camera of cut-scenes back to the hero.</summary>
public sealed class CameraReturnToPlayerTrigger : InstantTrigger
{
    internal static void Return()
    {
        if (Hero?.viewComponent.m_playerTrans is { } model)
        {
            Hang(MoveCameraEvent.GetCurrentTransform(), model);
        }
    }

    protected override void Act() => Return();
}
