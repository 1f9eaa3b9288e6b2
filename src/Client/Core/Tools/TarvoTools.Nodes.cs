using System.Diagnostics.CodeAnalysis;

namespace Client;

public static partial class TarvoTools
{
    private static readonly Queue<Node> m_recursiveQueue = [];

    /// <summary>Null, or destroyed by the engine.</summary>
    public static bool ObjectIsNULL([NotNullWhen(false)] object? o) => EngineObject.IsGone(o);

    public static Component? GetOrAddComponent(Node? obj, Type type) => ObjectIsNULL(obj) ? null : obj.Get(type) ?? obj.Add(type);

    public static T? GetOrAddComponent<T>(Node? obj)
        where T : Component, new() =>
        ObjectIsNULL(obj) ? null : obj.GetOrAdd<T>();

    public static T? DisableComponent<T>(Node? obj)
        where T : Component
    {
        var component = ObjectIsNULL(obj) ? null : obj.Get<T>();
        if (component != null)
        {
            component.Enabled = false;
        }
        return component;
    }

    public static void SetActive(Node? obj, bool state)
    {
        if (!ObjectIsNULL(obj))
        {
            obj.SetActive(state);
        }
    }

    public static void SetLayer(Node? obj, int layer, bool setChildren)
    {
        if (!ObjectIsNULL(obj))
        {
            obj.SetLayer(layer, setChildren);
        }
    }

    public static void SetLayerRecursive(Node? n, int layer) => SetLayer(n, layer, true);

    /// <summary>Shows or hides everything that draws on a node and above it, and lets its particles flow or stop.</summary>
    public static void HandleRendererState(Node? obj, bool state)
    {
        for (var node = ObjectIsNULL(obj) ? null : obj; node != null; node = node.Parent)
        {
            foreach (var component in node.Components)
            {
                switch (component)
                {
                    case ParticleSystem { IsRunning: true } particles: particles.Emitting = state; break;
                    case Renderer when node.Active: component.Enabled = state; break;
                }
            }
        }
    }

    public static void HidePlayerPartilce(Node? obj)
    {
        if (!ObjectIsNULL(obj))
        {
            foreach (var particles in obj.GetAllBelow<ParticleSystem>(true))
            {
                particles.Node.SetActive(false);
            }
        }
    }

    /// <summary>How figures move, out of the file that tells it: alone, or on a figure.</summary>
    public static AnimationController? MovesOf(EngineObject? template) =>
        template as AnimationController ?? (template as Node)?.GetBelow<Animator>(true)?.Controller;

    /// <summary>Gives an animator another controller. An override that it had lets go of its base.</summary>
    public static void ReplaceAnimator(Animator? a, AnimationController? c)
    {
        if (a == null || c == null)
        {
            return;
        }
        if (a.Controller is OverrideController replaced)
        {
            replaced.Base = null;
        }
        a.Controller = c;
    }

    public static void SetCameraDepth(Camera cam, float depth) => cam.Depth = depth;

    /// <summary>Gives the scene another picture of its coloured light, if it has one.</summary>
    public static void SetMainCityLightingMap(Texture t)
    {
        if (SceneShaderController.Instance is { m_lightColorTexture: not null } light)
        {
            light.m_lightColorTexture = t;
        }
    }

    /// <summary>Makes buttons the choices of a group, of which one is ticked.</summary>
    /// <param name="transList">Each has a box collider, on itself or below.</param>
    /// <param name="spriteName">The node below each that shows the tick.</param>
    /// <param name="groupIndex">The group's number in its window.</param>
    public static void InitRadioButtonGroup(List<Node> transList, string spriteName, int groupIndex)
    {
        foreach (var button in transList)
        {
            if (PressedPart(button) is not { } part)
            {
                return;
            }
            var toggle = part.GetOrAdd<Toggle>();
            toggle.Group = groupIndex;
            toggle.CheckMark = button.FindDeep(spriteName)?.Get<Widget>() ?? toggle.CheckMark;
        }
    }

    /// <param name="buttons">Those of the group, in order.</param>
    /// <param name="checkIndex">The ticked one, counted from 1; 0 for none.</param>
    public static void SetRadioButtonGroup(List<Node> buttons, int checkIndex)
    {
        for (var i = 0; i < buttons.Count && PressedPart(buttons[i]) is { } part; i++)
        {
            if (part.Get<Toggle>() is { } toggle)
            {
                toggle.Value = i + 1 == checkIndex;
            }
        }
    }

    private static Node? PressedPart(Node button)
    {
        var part = button.GetBelow<BoxCollider>(withInactive: true)?.Node;
        if (part == null)
        {
            Log.Error($"The button \"{button}\" has no box collider and can't be ticked.");
        }
        return part;
    }
}
