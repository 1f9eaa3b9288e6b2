using System.Reflection;

namespace Client;

/// <summary>An effect on the whole picture of a camera; a link of a <see cref="PostprocessChain"/>.</summary>
public abstract class PostprocessBase
{
    protected PostprocessChain m_PostprocessChain = null!;

    private bool m_IsEnabled = true;
    private bool m_IsInit;

    public enum Pass
    {
        PrePass,
        Default,
        PostPass,
    }

    public bool IsEnabled
    {
        get => m_IsEnabled;
        set
        {
            if (m_IsEnabled == value)
            {
                return;
            }
            if (m_IsEnabled = value)
            {
                OnEnabled();
            }
            else
            {
                OnDisabled();
            }
        }
    }

    /// <summary>Draws a frame of one pixel round a picture.</summary>
    public static void DrawBorder(RenderTexture destination, Material? material)
    {
        var (x, y) = (1f / destination.Width, 1f / destination.Height);
        foreach (var edge in (ReadOnlySpan<Vector4>)[new(0, 0, x, 1), new(1 - x, 0, 1, 1), new(0, 0, 1, y), new(0, 1 - y, 1, 1)])
        {
            Graphics.CopyArea(null, destination, edge, material);
        }
    }

    public void Init(PostprocessChain chain)
    {
        m_PostprocessChain = chain;
        IsEnabled &= GetType().GetCustomAttribute<PostprocessAttribute>()!.m_EnableOnCreate;
        m_IsInit = OnInit();
    }

    public void Destroy() => OnDestroy();

    /// <summary>One with the same settings; for effects that were never initialised.</summary>
    public PostprocessBase Clone() => (PostprocessBase)MemberwiseClone();

    public virtual bool NeedHDR() => false;

    /// <summary>Fills the whole destination; none is the screen.</summary>
    public virtual void Render(Camera camera, RenderTexture source, RenderTexture? destination) { }

    public virtual Pass GetPass() => Pass.Default;

    public virtual bool IsValid() => m_IsInit && m_IsEnabled;

    /// <summary>Each frame, also while it is off.</summary>
    public virtual void Update() { }

    /// <summary>Back to the usual settings.</summary>
    public virtual void Reset() { }

    public virtual void ApplyQuality() { }

    protected static void Free(ref RenderTexture? texture)
    {
        texture?.DestroyNow();
        texture = null;
    }

    protected virtual void OnEnabled() { }

    protected virtual void OnDisabled() { }

    /// <summary>False when it can't work; it never draws then.</summary>
    protected virtual bool OnInit() => false;

    protected virtual void OnDestroy() { }

    protected Material? CheckShaderAndCreateMaterial(string? shader, Material? material)
    {
        if (shader != null && Shaders.Has(shader))
        {
            return material?.Shader == shader ? material : new(shader);
        }
        Log.Info(shader == null ? $"Missing shader in {GetType().Name}" : $"The shader {shader} on effect {GetType().Name} is not supported on this platform!");
        return null;
    }

    protected RenderTexture Borrow(int width, int height) =>
        RenderTexture.Borrow(Math.Max(width, 1), Math.Max(height, 1), m_PostprocessChain.m_DownsampleFormat);
}
