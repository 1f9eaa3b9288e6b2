/*
 * Draws the valley once into a texture and makes six pictures of it, one plain and five with an
 * effect. Show sets up the camera and the views; Darkroom sits on the camera's node and fills the
 * pictures after each render. Prints has the order of s_names, and Darkroom picks them by fixed
 * index, so both must change together.
 */
namespace Gallery.Pictures;

/// <summary>One view of the valley through every full-screen effect.</summary>
public sealed class Lenses : Case
{
    private static readonly string[] s_names = ["As it is", "Blur", "Depth of field", "Glow", "Rush", "Sun rays"];

    public override void Show(Stage stage)
    {
        var world = stage.World;
        world.Find("sun")!.DestroyNow();
        (new AssetLibrary(new FolderPack(Skin.Folder)).Load("Scenes/valley") as Node)?.Copy(world);
        var eye = stage.Eye;
        eye.Node.Position = new(0, 4, -13);
        eye.Node.LookAt(new(0, 4.2f, 20));
        eye.Clear = CameraClear.Sky;
        eye.DepthTexture = true;
        eye.Far = 300;
        // With a target the camera draws into this texture, which Darkroom reads; without one it
        // would return early and fill no picture.
        eye.Target = new("valley", 640, 360);
        var room = eye.Node.Add<Darkroom>();
        for (var i = 0; i < s_names.Length; i++)
        {
            // Three to a row: picture 4 lands at x 0, y -110.
            float x = -325 + i % 3 * 325, y = 150 - i / 3 * 260;
            // Needs no depth, as it is only filled by copying whole pictures.
            RenderTexture picture = new(s_names[i], 640, 360, depthBits: 0);
            room.Prints.Add(picture);
            var view = stage.Node(s_names[i], x, y).Add<TextureView>();
            (view.Texture, view.Size) = (picture, new(310, 174));
            stage.Label(s_names[i], x, y - 108, 20).Color = Color.White;
        }
    }

    /// <summary>Makes the prints as soon as the camera has drawn.</summary>
    private sealed class Darkroom : Component
    {
        public readonly List<RenderTexture> Prints = [];

        private readonly Material _blur = new("Hidden/MobileBlur"), _focus = new("Hidden/MobileDOF"), _glow = new("Hidden/MobileUberPostProcess");
        private readonly Material _rush = new("Tarvo/ImageEffects/RadialBlur"), _rays = new("Hidden/SunShaftsComposite");

        protected override void OnAfterRender()
        {
            if (Node.Get<Camera>() is not { Target: { } seen } || Prints.Count < 6)
            {
                return;
            }
            Graphics.Copy(seen, Prints[0]);

            // Half the width and height of the source, which makes the blur cheaper and wider. The
            // effects below share these two, so their order matters.
            RenderTexture small = RenderTexture.Borrow(320, 180), other = RenderTexture.Borrow(320, 180);
            _blur.SetVector("_Parameter", new(1.5f));
            Graphics.Copy(seen, small, _blur, 0);
            // Each round goes from small to other and back, so no texture is read while it is
            // written and the result ends up in small.
            for (var i = 0; i < 2; i++)
            {
                Graphics.Copy(small, other, _blur, 1);
                Graphics.Copy(other, small, _blur, 2);
            }
            Graphics.Copy(small, Prints[1]);

            // Uses the blurred picture still held in small, so this must come before the glow
            // overwrites it.
            _focus.SetTexture("_BlurredTex", small);
            _focus.SetFloat("_FocalLength", 0.06f);
            _focus.SetFloat("_FocalSize", 0.03f);
            _focus.SetFloat("_Aperture", 12);
            Graphics.Copy(seen, Prints[2], _focus, 5);

            _glow.SetVector("_Parameter", new(0, 0, 0.55f, 0));
            Graphics.Copy(seen, small, _glow, 0);
            // Borrows the blur's passes with the _Parameter of 1.5 set above.
            Graphics.Copy(small, other, _blur, 1);
            Graphics.Copy(other, small, _blur, 2);
            _glow.SetTexture("_Tex0", small);
            Graphics.Copy(seen, Prints[3], _glow, 3);

            _rush.SetFloat("_fSampleDist", 2);
            _rush.SetFloat("_fSampleStrength", 2.2f);
            Graphics.Copy(seen, Prints[4], _rush);

            _rays.SetVector("_SunPosition", new(0.7f, 0.95f, 0, 0.9f));
            _rays.SetVector("_BlurRadius4", new(0.05f, 0.05f, 0, 0));
            _rays.SetColor("_SunColor", new(1, 0.85f, 0.55f));
            _rays.SetVector("_SunThreshold", new(0.3f));
            Graphics.Copy(seen, small, _rays, 2);
            // The swap keeps the newest picture in small, whatever the number of rounds. After
            // three the names have changed places, which does no harm, as both are returned.
            for (var i = 0; i < 3; i++)
            {
                Graphics.Copy(small, other, _rays, 1);
                (small, other) = (other, small);
            }
            _rays.SetTexture("_ColorBuffer", small);
            Graphics.Copy(seen, Prints[5], _rays, 0);
            // Returned only after the last copy that reads them; each render borrows anew.
            RenderTexture.Return(small);
            RenderTexture.Return(other);
        }
    }
}
