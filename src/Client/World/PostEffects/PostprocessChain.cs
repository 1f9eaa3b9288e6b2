/*
 * Loads, copies and runs a list of picture effects for one camera. Load parses a text once and
 * shares the result by name; a user clones it, then calls Init, which sorts the effects by pass.
 * Each frame PreRender counts the valid effects and points the camera at a borrowed buffer, and
 * PostRender restores the camera's target and passes the picture from effect to effect, the last
 * one drawing into that target. With no valid effect the camera keeps its own target and
 * PostRender has nothing to do.
 */
using System.Reflection;

namespace Client;

/// <summary>The effects on a camera's picture. The camera draws into a buffer, and each effect that is on works on what the one before has left.</summary>
public sealed class PostprocessChain
{
    /// <summary>
    /// Holds null for a chain that failed, so it is neither read nor logged again.
    /// </summary>
    private static readonly Dictionary<string, PostprocessChain?> s_assets = [];

    public List<PostprocessBase> m_PostprocessList = [];

    /// <summary>The share of the screen's size at which the scene is drawn.</summary>
    public float m_fillRate = 1;

    public EPostprocessQuality m_PostprocessQuality;

    private RenderTexture? m_BackBuffer, m_TargetTexture;
    private int m_ProcessCount;

    public enum EPostprocessQuality
    {
        High,
        Medium,
        Low,
    }

    /// <summary>The format of this frame's buffer, and of the effects' own pictures.</summary>
    public TextureFormat m_DownsampleFormat { get; private set; }

    public Camera? MainCamera { get; private set; }

    /// <summary>The shared chain of a name below Common/Chains; none, and one line in the log, when it is missing or damaged.</summary>
    public static PostprocessChain? Load(string name)
    {
        if (!s_assets.TryGetValue(name, out var chain))
        {
            try
            {
                var file = ResourceManager.Instance.LoadResource<TextAsset>($"{PathUtils.ResourceRefPath}Common/Chains/{name}.txt");
                chain = file == null ? null : Parse(file.Text);
            }
            catch (FormatException fault)
            {
                Log.Error($"The chain \"{name}\" is damaged: {fault.Message}");
            }
            s_assets.Add(name, chain);
        }
        return chain;
    }

    /// <summary>A line for each effect: its class, "off" if it is, and settings as name=value. A line "chain" has the chain's own.</summary>
    public static PostprocessChain Parse(string text)
    {
        PostprocessChain chain = new();
        foreach (var line in text.Split('\n'))
        {
            // Text after # is dropped, blank lines match no case, and trimming removes the \r of
            // Windows line ends. An example is "MotionBlurPostprocess off m_Strength=3".
            switch (line.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
            {
                case ["chain", .. var words]:
                    Array.ForEach(words, word => Set(chain, word));
                    break;
                case [var kind, .. var words]:
                    // The class must be in this namespace and carry the attribute, which Init
                    // later reads without a null check.
                    var effect = typeof(PostprocessBase).Assembly.GetType($"{nameof(Client)}.{kind}") is { } type
                        && type.IsDefined(typeof(PostprocessAttribute))
                        ? (PostprocessBase)Activator.CreateInstance(type)! : throw new FormatException($"there is no effect \"{kind}\"");
                    effect.IsEnabled = !words.Contains("off");
                    Array.ForEach([.. words.Except(["off"])], word => Set(effect, word));
                    chain.m_PostprocessList.Add(effect);
                    break;
            }
        }
        return chain;
    }

    public static void SafeReleaseTemporary(ref RenderTexture? texture)
    {
        if (texture is not null)
        {
            RenderTexture.Return(texture);
            texture = null;
        }
    }

    /// <summary>
    /// Has to happen before Init: effects are copied field by field, so materials already made
    /// would be shared and then destroyed by both chains.
    /// </summary>
    public PostprocessChain Clone() => new()
    {
        m_fillRate = m_fillRate,
        m_PostprocessQuality = m_PostprocessQuality,
        m_PostprocessList = m_PostprocessList.ConvertAll(effect => effect.Clone()),
    };

    public void Init(Camera? camera)
    {
        MainCamera = camera;
        m_PostprocessList.ForEach(effect => effect.Init(this));
        // Order is a stable sort, so effects of the same pass keep the order of the text.
        m_PostprocessList = [.. m_PostprocessList.Order(new PostprocessComparer())];
    }

    public void SetFillRate(float fillRate) => m_fillRate = fillRate;

    public T? GetPostprocess<T>() where T : PostprocessBase => (T?)m_PostprocessList.Find(effect => effect.GetType() == typeof(T));

    /// <summary>A new one comes last, whatever its pass.</summary>
    public T GetOrCreatePostprocess<T>(bool enableOnCreate) where T : PostprocessBase, new()
    {
        if (GetPostprocess<T>() is not { } effect)
        {
            (effect = new()).Init(this);
            // Set after Init, which would otherwise switch the effect off again where its
            // attribute says so.
            effect.IsEnabled = enableOnCreate;
            m_PostprocessList.Add(effect);
        }
        return effect;
    }

    public void TogglePostprocess<T>(bool value) where T : PostprocessBase =>
        m_PostprocessList.FindAll(effect => effect.GetType() == typeof(T)).ForEach(effect => effect.IsEnabled = value);

    public void Update() => m_PostprocessList.ForEach(effect => effect.Update());

    public void PreRender(Camera camera)
    {
        (m_ProcessCount, m_DownsampleFormat) = (0, TextureFormat.Rgba8);
        foreach (var effect in m_PostprocessList)
        {
            if (effect.IsValid())
            {
                m_ProcessCount++;
                // One valid effect that needs HDR is enough to raise the format for the whole
                // frame.
                m_DownsampleFormat = effect.NeedHDR() ? TextureFormat.Rgba16F : m_DownsampleFormat;
            }
        }
        if (m_ProcessCount > 0)
        {
            (camera.Hdr, m_TargetTexture) = (false, camera.Target);
            SafeReleaseTemporary(ref m_BackBuffer);
            // A fill rate of 0.5 turns 1920x1080 into 960x540. The lower bound of one pixel keeps
            // a tiny rate from asking for an empty texture.
            var size = Vector2.Max(App.ScreenSize * m_fillRate, Vector2.One);
            camera.Target = m_BackBuffer = RenderTexture.Borrow((int)size.X, (int)size.Y, m_DownsampleFormat, 24);
        }
    }

    public void PostRender(Camera camera)
    {
        if (m_BackBuffer is not { } source)
        {
            return;
        }
        camera.Target = m_TargetTexture;
        // Counts down to find the last effect. The valid effects must be the same as in PreRender:
        // with one fewer, the count would not reach 0 and nothing would be drawn into the target.
        var left = m_ProcessCount;
        foreach (var effect in m_PostprocessList)
        {
            if (left == 0 || !effect.IsValid())
            {
                continue;
            }
            // With three effects the first two draw into borrowed textures of the full screen size
            // and the third into the camera's target, where null is the screen.
            var destination = --left == 0 ? m_TargetTexture : RenderTexture.Borrow((int)App.ScreenSize.X, (int)App.ScreenSize.Y);
            effect.ApplyQuality();
            effect.Render(camera, source, destination);
            // Each borrowed picture goes back once it has been read. The back buffer is left out
            // because it is returned after the loop, and returning it here too would do so twice.
            if (source != m_BackBuffer)
            {
                RenderTexture.Return(source);
            }
            // Null only after the last effect, when the count is 0 and the source is not read
            // again.
            source = destination!;
        }
        SafeReleaseTemporary(ref m_BackBuffer);
    }

    public void Destroy()
    {
        m_PostprocessList.ForEach(effect => effect.Destroy());
        SafeReleaseTemporary(ref m_BackBuffer);
    }

    /// <summary>
    /// Writes one name=value word into a public field. A field of the owner itself goes first, such
    /// as m_Divider; otherwise the name is sought in its m_Settings, such as m_Strength. More than
    /// one "=" is refused.
    /// </summary>
    private static void Set(object owner, string word)
    {
        var (name, text) = word.Split('=') is [var left, var right] ? (left, right) : throw new FormatException($"\"{word}\" has no value");
        var settings = owner.GetType().GetField(name) == null ? owner.GetType().GetField("m_Settings") : null;
        var holder = settings?.GetValue(owner) ?? owner;
        if (holder.GetType().GetField(name) is not { } field || !ComponentFields.TryConvert(text, field.FieldType, out var value))
        {
            throw new FormatException($"{owner.GetType().Name} has no \"{name}\" that could be \"{text}\"");
        }
        field.SetValue(holder, value);
        // Reflection hands out a struct as a boxed copy, so the changed copy must be stored back
        // or the value would be lost.
        settings?.SetValue(owner, holder);
    }

    public sealed class PostprocessComparer : IComparer<PostprocessBase>
    {
        /// <summary>
        /// PrePass minus PostPass is -2, so earlier passes come first.
        /// </summary>
        public int Compare(PostprocessBase? x, PostprocessBase? y) => x!.GetPass() - y!.GetPass();
    }
}
