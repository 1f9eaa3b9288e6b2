/*
 * Owns a square render texture and connects it at both ends: the camera of this node draws into
 * it, and a projector below shows it as _ShadowTex. A subclass calls Begin to make the material
 * and the first texture. ChangeTextureSize may replace the texture later, and OnDestroyed frees
 * it.
 */
namespace Client;

/// <summary>Lets the camera of its node draw outlines into a picture, which the projector below it throws as a shadow.</summary>
public abstract class ShadowPicture : Component
{
    public const string MaskShader = "Hidden/Shadow_Mask";

    public int renderTexSize;
    public float xRotation, yRotation;

    private Material? mat;

    public int currentSize { get; private set; }

    public RenderTexture? renderTexture { get; private set; }

    public static RenderTexture MakeRenderTexture(int size) => new("shadow", size, size, TextureFormat.R8, 0);

    public void ChangeTextureSize(int newSize)
    {
        if (newSize == currentSize)
        {
            return;
        }
        // The old picture is destroyed before the new one is made, so a reference to renderTexture
        // must not be kept across a change of size.
        renderTexture?.DestroyNow();
        (currentSize, renderTexture) = (newSize, MakeRenderTexture(newSize));
        mat?.MainTexture = renderTexture;
        if (Node.Get<Camera>() is { } camera)
        {
            (camera.Target, camera.Clear, camera.BackColor) = (renderTexture, CameraClear.Color, Color.Black);
        }
        if (Node.GetBelow<Projector>(withInactive: true) is { } projector)
        {
            (projector.Material ??= new("Tarvo/Projected")).SetTexture("_ShadowTex", renderTexture);
        }
    }

    protected void Begin(int size)
    {
        mat = new(Dn2Util.FindShader("Dornik2/RenderShadow") ?? "");
        ChangeTextureSize(size);
    }

    protected override void OnDestroyed() => renderTexture?.DestroyNow();
}
