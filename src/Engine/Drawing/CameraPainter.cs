/*
 * Paints one camera's view into a target. Draw gathers what the camera sees into lists, sorts
 * them, and has Place write the position of each listed thing into one shared buffer, in list
 * order, so that a run of equal items goes out in a single call. Then the shadow map, the solid
 * things, the sky, the projected pictures and the see-through things are painted, in this order.
 * Begin must run first, since the later steps read the camera, eye, matrix and lights that it puts
 * into the fields. Positions are counted from the eye, not from the world's origin.
 */
namespace Engine.Drawing;

/// <summary>Draws what one camera sees: solid things, the sky, then all that lets light through, from far to near.</summary>
internal sealed class CameraPainter
{
    /// <summary>
    /// Items of this queue or a later one count as see-through. So do those of lower queues whose
    /// shader writes no depth.
    /// </summary>
    private const int FirstSeeThroughQueue = 2500;

    /// <summary>An imitated graphics card begins to paint when it is told to; other cores do so while this one goes on.</summary>
    private const int DrawsToPaint = 8;

    /// <summary>
    /// Added to a figure's queue in software drawing. Solid queues end at 2499, so the sum is at
    /// most 2749 and fits the 12 bits that the sort key has for it.
    /// </summary>
    private const int FiguresAfter = 250;

    /// <summary>Pixels from end to end of the room that it may need, up to which a figure looks the same with its coarse triangles.</summary>
    private const float SmallFigure = 400;

    /// <summary>
    /// Columns that change nothing, for a bone that is missing: its vertices then follow the
    /// figure's node.
    /// </summary>
    private static readonly Vector4[] s_atRest = [Vector4.UnitX, Vector4.UnitY, Vector4.UnitZ];
    /// <summary>
    /// Used by studio cameras in place of the current surroundings, so that the scene's fog and
    /// ambient light don't reach them.
    /// </summary>
    private static readonly Surroundings s_studio = new() { Ambient = new(0.66f, 0.64f, 0.66f) };

    private readonly Dictionary<string, Material> _replacements = [];
    private readonly DrawList _solid = new();
    private readonly DrawList _seeThrough = new();
    private readonly DrawList _casters = new();
    private readonly SunShadow _shadow = new();
    private readonly PlacementBuffer _placements = new();
    private readonly Lighting _lighting = new();
    private Camera _camera = null!;
    private DrawTarget _target = null!;
    private Surroundings _around = null!;
    /// <summary>
    /// Kept in doubles. Things are placed by their difference from it, which stays exact enough for
    /// floats even far from the world's origin.
    /// </summary>
    private Double3 _eye;
    private Vector3 _forward;
    /// <summary>
    /// Takes positions relative to _eye, so whatever is multiplied by it must come from a
    /// MatrixFrom(_eye) or the like.
    /// </summary>
    private Matrix4x4 _toClip;
    /// <summary>
    /// The chosen lights of each of the 32 layers, worked out once for a camera.
    /// </summary>
    private readonly uint[] _lightsOf = new uint[32];
    private uint _lights;
    private int _draws;
    /// <summary>
    /// Set by Add and read by Clear, so meshes must be gathered before the target is cleared.
    /// </summary>
    private bool _hasModels;
    /// <summary>
    /// Goes up when the camera or the set of lights changes. A program that carries the same number
    /// already has the shared values.
    /// </summary>
    private int _stamp;
    private Material? _replacement;
    private ShaderProgram? _sky;
    private ShaderProgram? _plainCaster;
    private ShaderProgram? _figureCaster;

    public void Draw(Camera camera, DrawTarget target)
    {
        Begin(camera, target);
        GatherMeshes();
        GatherPanels();
        // Comes after GatherMeshes, because it makes no shadows when there is nothing solid to
        // see.
        GatherCasters();
        _solid.Sort();
        _seeThrough.Sort();
        _casters.Sort();
        // Needs the sorted lists: equal neighbours share a call only if their rows follow each
        // other in the buffer. It must also come before the first draw, which reads those rows.
        Place();
        DrawCasters();
        // Chosen only now, since DrawCasters paints into the shadow map.
        target.Use(camera.Viewport);
        Clear();
        DrawState.UseDepth(test: true, write: true);
        DrawItems(_solid);
        if (camera.Clear == CameraClear.Sky && !camera.Orthographic)
        {
            DrawSky();
        }
        DrawProjected();
        // The copy holds the solid things, the sky and the projected pictures, but nothing
        // see-through, so see-through shaders can read what lies behind them. The target is chosen
        // again after copying.
        if (camera.Grab is { } copy && DeviceTextures.FindTarget(copy) is { } grabbed)
        {
            target.CopyTo(grabbed);
            target.Use(camera.Viewport);
        }
        DrawItems(_seeThrough);
        _solid.Clear();
        _seeThrough.Clear();
        _casters.Clear();
    }

    public void DrawSkyOnly(Camera camera, DrawTarget target)
    {
        Begin(camera, target);
        target.Use(new(0, 0, 1, 1));
        target.Clear(null, true);
        DrawSky();
    }

    private void Begin(Camera camera, DrawTarget target)
    {
        _camera = camera;
        _target = target;
        _around = camera.Studio ? s_studio : Surroundings.Current;
        _replacement = null;
        _hasModels = false;
        // A material is made once for each shader name and then kept. Without a replacement shader
        // the field stays null and renderers use their own materials.
        if (camera.ReplacementShader.Length > 0 && !_replacements.TryGetValue(camera.ReplacementShader, out _replacement))
        {
            _replacements[camera.ReplacementShader] = _replacement = new(camera.ReplacementShader);
        }
        _eye = camera.Node.Origin;
        _forward = camera.Node.Forward;
        _toClip = camera.View * camera.Projection;
        if (target.IsTopFirst)
        {
            // Turns the picture over for targets that keep their top row first. It is multiplied
            // last, so it acts after the projection, and it makes M22 change its sign.
            _toClip *= Matrix4x4.CreateScale(1, -1, 1);
        }
        for (var layer = 0; layer < _lightsOf.Length; layer++)
        {
            _lightsOf[layer] = Lighting.Choose(layer);
        }
        // This value forces a new stamp. The camera has changed, so programs need their shared
        // values again even if the lights are the same.
        UseLights(uint.MaxValue);
    }

    private void Clear()
    {
        // Flat panels alone never ask how far things are.
        if (_camera.Clear != CameraClear.Nothing && (_camera.Clear != CameraClear.Depth || !_camera.Orthographic || _hasModels))
        {
            var back = _camera.Clear == CameraClear.Sky ? _around.FogColor : _camera.BackColor;
            // Colours are stored multiplied by their alpha: (1, 0.5, 0) with alpha 0.5 is cleared
            // to (0.5, 0.25, 0, 0.5). Null leaves the colours as they are and clears depth alone.
            Vector4? color = _camera.Clear == CameraClear.Depth ? null : new Vector4(back.R * back.A, back.G * back.A, back.B * back.A, back.A);
            _target.Clear(color, true);
        }
    }

    private void GatherMeshes()
    {
        Frustum frustum = new(_toClip);
        int layers = _camera.LayerMask, groups = _camera.GroupMask;
        // Of something a metre long, a metre away.
        var pixels = _camera.Projection.M22 * _target.Height * _camera.Viewport.W / 2;
        var renderers = Renderer.Running;
        for (var i = 0; i < renderers.Count; i++)
        {
            // RunningLayers goes by the same index as Running, so most of the sorting out needs no
            // look at the renderer itself.
            if ((layers & Renderer.RunningLayers[i]) == 0)
            {
                continue;
            }
            var renderer = renderers[i];
            // The mask keeps the group within 0 to 31, as it is used both for a shift and as an
            // index into GroupDistances.
            int layer = renderer.Node.Layer, group = renderer.CullGroup & 31;
            if ((groups & 1 << group) == 0 || renderer.Mesh is not { } mesh)
            {
                continue;
            }
            var bounds = renderer.WorldBounds;
            var way = (Double3)bounds.Center - _eye;
            (var from, var to) = SceneryDetail.ReachOf(renderer.Detail, Graphics.IsSoftware);
            // A distance set for the group can only shorten the reach; 0 means that the group sets
            // none.
            to = _camera.GroupDistances[group] is > 0 and var reach ? MathF.Min(to, reach) : to;
            var far = way.LengthSquared();
            // Compares squares, which spares a root for each renderer.
            if (far >= from * from && far <= to * to && frustum.Sees(way, bounds.Size / 2))
            {
                renderer.MarkSeen();
                renderer.Prepare();
                // Compares the size on the screen with SmallFigure, in squares. If something a
                // metre long covers 1000 pixels a metre away, a diagonal of 2 metres is 333 pixels
                // at 6 metres, which is small, but 500 at 4. Without perspective the distance
                // changes no size, so nothing is small.
                var isSmall = !_camera.Orthographic && bounds.Size.LengthSquared() * pixels * pixels < far * SmallFigure * SmallFigure;
                // The depth is measured along the view direction and not straight to the eye, so
                // things side by side on the screen compare evenly.
                Add(renderer, mesh, layer, Vector3.Dot(way, _forward), isSmall);
            }
        }
    }

    private void Add(Renderer renderer, Mesh mesh, int layer, float depth, bool isSmall)
    {
        var copy = DeviceMesh.Find(mesh);
        var surface = renderer.DrawnAs;
        var materials = renderer.SharedMaterials;
        // Materials beyond the mesh's groups cover the last group once more.
        for (var i = 0; i < Math.Max(mesh.Groups.Length, materials.Length); i++)
        {
            (var start, var count) = mesh.Groups[Math.Min(i, mesh.Groups.Length - 1)];
            // The coarse indices lie behind the full ones in the same buffer. With 3000 full and
            // 600 coarse indices, 3000 to 3599 are drawn.
            if (isSmall && mesh.CoarseIndices.Length > 0)
            {
                (start, count) = (mesh.Indices.Length, mesh.CoarseIndices.Length);
            }
            // A mesh with more groups than materials repeats the last material.
            var material = _replacement ?? (materials.Length == 0 ? null : materials[Math.Min(i, materials.Length - 1)]);
            // The painted blob under a figure is left out when figures throw real shadows, or
            // there would be two. A material that can't be prepared is skipped too.
            if (count == 0 || (Graphics.Shadows && Graphics.FigureShadows && material?.Shader == "Tarvo/BlobShadow")
                || ShaderLibrary.Prepare(material, surface) is not { } state)
            {
                continue;
            }
            _hasModels = true;
            // Rows is the room taken in the placement buffer: 3 for a plain thing, and 3 for each
            // bone of a figure, so 20 bones take 60. The first row is filled in later by Place.
            DrawItem item = new()
            {
                Renderer = renderer,
                Mesh = copy,
                State = state,
                Start = start,
                Count = count,
                Layer = layer,
                Lights = _lightsOf[layer],
                Rows = surface == Surface.Figure ? mesh.BindPoses.Length * 3 : 3,
            };
            if (state.Queue < FirstSeeThroughQueue && state.Info.WritesDepth)
            {
                // Parts of the sort key. The layer is among them because it decides the lights,
                // and items with different lights can't share a call.
                int queue = state.Queue, place = layer, number = state.Number, part = i;
                if (surface == Surface.Figure)
                {
                    // Most have a copy of their kind's materials. Those that look the same are drawn together.
                    (number, part) = ((int)state.Look, i << 1 | (isSmall ? 1 : 0));
                }
                if (Graphics.IsSoftware && surface == Surface.Figure)
                {
                    // They have many triangles and few pixels, and are made ready while the land is being painted.
                    queue += FiguresAfter;
                }
                else if (Graphics.IsSoftware)
                {
                    // The distance takes the layer's place in the key; both fit into 5 bits.
                    place = StepOf(renderer.WorldBounds);
                }
                // From the top: 12 bits of queue, 5 of place, 19 of material, 20 of mesh and 8 of
                // part. Earlier fields outweigh all later ones, so equal materials and meshes
                // become neighbours within a queue and place. Numbers cut off by a mask affect
                // only the order, as IsSameAs decides what is joined.
                _solid.Add((ulong)queue << 52 | (ulong)place << 47 | (ulong)(number & 0x7ffff) << 28 | (ulong)(copy.Number & 0xfffff) << 8
                    | (uint)part & 255, item);
            }
            else
            {
                AddSeeThrough(item, state.Queue, depth);
            }
        }
    }

    /// <summary>0 to 31, near things first: what they cover needn't be painted. Equal things of one step still share a call.</summary>
    private int StepOf(in Bounds bounds)
    {
        // Measured to the near side of a ball around the bounds, so a large thing that surrounds
        // the eye gets step 0. A gap of 3 gives log2(4) * 4 = 8, a gap of 15 gives 16, and from
        // about 214 on it stays at 31.
        var way = (Double3)bounds.Center - _eye;
        return (int)Math.Clamp(MathF.Log2(1 + MathF.Max(way.Length() - bounds.Size.Length() / 2, 0)) * 4, 0, 31);
    }

    /// <summary>What stands between the sun and the middle of the view, also behind the camera.</summary>
    private void GatherCasters()
    {
        // Done before any way out, so that the shadow of the camera drawn before isn't used for
        // this one.
        _shadow.TurnOff();
        // The tests below ask the lighting for the sun, which is known only after the lights have
        // been gathered.
        UseLights(Lighting.Choose(0));
        if (!Graphics.Shadows || _camera.Orthographic || _solid.Count == 0 || !_lighting.SunCastsShadow
            || !_shadow.Aim(_eye, _forward, _lighting.SunDirection))
        {
            return;
        }
        // Sees from the sun and not from the camera, so things outside the picture can still throw
        // a shadow into it.
        Frustum frustum = new(_shadow.ToSun);
        var layers = _camera.LayerMask & (Graphics.FigureShadows ? -1 : ~Graphics.FigureLayers);
        var renderers = Renderer.Running;
        for (var i = 0; i < renderers.Count; i++)
        {
            var renderer = renderers[i];
            if (!renderer.CastsShadow || (layers & 1 << renderer.Node.Layer) == 0 || renderer.Mesh is not { } mesh
                || (!Graphics.FigureShadows && renderer.DrawnAs == Surface.Figure))
            {
                continue;
            }
            var bounds = renderer.WorldBounds;
            // The first material speaks for the whole mesh: if it writes no depth, nothing of the
            // mesh throws a shadow.
            if (frustum.Sees((Double3)bounds.Center - _eye, bounds.Size / 2)
                && ShaderLibrary.Prepare(renderer.SharedMaterials.Length > 0 ? renderer.SharedMaterials[0] : null,
                    renderer.DrawnAs) is { Info.WritesDepth: true })
            {
                var copy = DeviceMesh.Find(mesh);
                var isFigure = renderer.DrawnAs == Surface.Figure;
                // Bit 32 puts figures behind all plain casters, so the shader changes at most
                // once. Below it the mesh number brings equal meshes together. Count runs to the
                // end of the last group, so all groups go in one draw: (0, 300) and (300, 60) give
                // 360.
                _casters.Add((isFigure ? 1ul << 32 : 0) | (uint)copy.Number, new()
                {
                    Renderer = renderer,
                    Mesh = copy,
                    Count = mesh.Groups[^1].Start + mesh.Groups[^1].Count,
                    Rows = isFigure ? mesh.BindPoses.Length * 3 : 3,
                });
            }
        }
    }

    private void DrawCasters()
    {
        if (!_shadow.IsOn)
        {
            return;
        }
        _shadow.Begin();
        ShaderProgram? program = null;
        // Each round takes a whole run of equal items, from i up to next, and draws it as next - i
        // copies.
        for (var i = 0; i < _casters.Count;)
        {
            ref var item = ref _casters[i];
            var next = i + 1;
            while (next < _casters.Count && _casters[next].IsSameAs(item))
            {
                next++;
            }
            var wanted = item.Rows == 3 ? _plainCaster ??= ShaderLibrary.Find("caster") : _figureCaster ??= ShaderLibrary.Find("caster", "SKINNED");
            if (wanted is not null)
            {
                // The matrix is the same for all casters, so it is set only when the program
                // changes.
                if (!ReferenceEquals(program, wanted))
                {
                    program = wanted;
                    program.Use();
                    program.Set(program.Locations.Matrix, _shadow.ToSun);
                }
                // The first row of the run, and how many rows belong to each copy.
                program.Set(program.Locations.Items, new Vector2(item.Row, item.Rows));
                item.Mesh!.Draw(item.Start, item.Count, next - i);
            }
            i = next;
        }
        _shadow.End();
    }

    /// <summary>Draws what lies in front of a projector once more, with the picture that it throws.</summary>
    private void DrawProjected()
    {
        var projectors = Projector.Running;
        for (var i = 0; i < projectors.Count; i++)
        {
            var projector = projectors[i];
            // Projected pictures are left out of views with a replacement shader.
            if (projector.Material is null || (_camera.LayerMask & 1 << projector.Node.Layer) == 0 || _replacement is not null)
            {
                continue;
            }
            var matrix = projector.MatrixFrom(_eye);
            Frustum reach = new(matrix);
            // The same triangles are drawn again at the depth that they already have, so depth is
            // tested but not written.
            DrawState.UseDepth(test: true, write: false);
            DrawProjected(projector, matrix, reach, _solid);
            DrawProjected(projector, matrix, reach, _seeThrough);
        }
    }

    private void DrawProjected(Projector projector, in Matrix4x4 matrix, in Frustum reach, DrawList list)
    {
        for (var i = 0; i < list.Count; i++)
        {
            ref var item = ref list[i];
            // Panels have no renderer, and surfaces other than meshes and figures catch no
            // picture.
            if (item.Renderer is not { } renderer || renderer.DrawnAs is not (Surface.Mesh or Surface.Figure)
                || (projector.IgnoredLayers & 1 << item.Layer) != 0
                || !reach.Sees((Double3)renderer.WorldBounds.Center - _eye, renderer.WorldBounds.Size / 2)
                || ShaderLibrary.Prepare(projector.Material, renderer.DrawnAs) is not { } state)
            {
                continue;
            }
            state.Apply();
            Describe(state.Program);
            state.Program.Set(state.Program.Locations.Projector, matrix);
            state.Program.Set(state.Program.Locations.Items, new Vector2(item.Row, item.Rows));
            // Neighbours are not joined here, as each was tested against the projector by itself.
            // The rows are those that Place wrote for the main drawing.
            item.Mesh!.Draw(item.Start, item.Count, 1);
        }
    }

    private void GatherPanels()
    {
        var panels = Panel.Running;
        for (var i = 0; i < panels.Count; i++)
        {
            var panel = panels[i];
            if ((_camera.LayerMask & 1 << panel.Node.Layer) == 0 || panel.Geometry.VertexCount == 0 || panel.ShownAlpha <= 0)
            {
                continue;
            }
            if (PanelPainter.IsSeen(PanelBuffer.Find(panel.Geometry), panel.Node.MatrixFrom(_eye) * _toClip))
            {
                // A panel without a queue of its own takes 3000, and its node's origin stands for
                // its distance.
                AddSeeThrough(new() { Panel = panel }, panel.StartQueue > 0 ? panel.StartQueue : 3000, Vector3.Dot(panel.Node.Origin - _eye, _forward));
            }
        }
    }

    /// <summary>
    /// In the world farther things come first. A camera that sees flat pictures goes by the order of their panels, and effects lie just
    /// above the panel that they belong to.
    /// </summary>
    private void AddSeeThrough(in DrawItem item, int queue, float depth)
    {
        // The bits of floats from 0 up rise with their value, so taking them from the highest
        // number puts far things first: 0 gives 0xFFFFFFFF and 1 gives 0xC07FFFFF. Negative depths
        // are raised to 0, because their sign bit would make them look the farthest.
        ulong farFirst = uint.MaxValue - BitConverter.SingleToUInt32Bits(Math.Max(depth, 0));
        var place = _camera.Orthographic ? (ulong)FlatOrder(item, queue) : (ulong)Math.Clamp(queue, 0, 0xffff);
        // An Order from -128 to 127 fits the 8 bits; what lies beyond is held at the ends. Panels
        // count as 0 and get 128.
        var order = (ulong)Math.Clamp((item.Renderer?.Order ?? 0) + 128, 0, 255);
        _seeThrough.Add(place << 40 | order << 32 | farFirst, item);
    }

    private static int FlatOrder(in DrawItem item, int queue)
    {
        // Each panel has 1024 places: 0 for itself and the others for its effects, by how far
        // their queue lies above the panel's. For the panel at index 2 with queue 3000, an effect
        // of queue 3005 gets 2 * 1024 + 5 = 2053, and one of queue 2900 gets 2049.
        const int Room = 1024;
        var panel = item.Panel ?? item.Renderer!.Node.GetAbove<Panel>();
        var place = 0;
        // For an effect without a panel this runs to the end of the list, which puts it above all
        // panels.
        while (place < Panel.Running.Count && !ReferenceEquals(Panel.Running[place], panel))
        {
            place++;
        }
        var offset = panel is null ? 0 : queue - panel.StartQueue;
        return place * Room + (item.Panel is not null ? 0 : offset is > 0 and < Room ? offset : 1);
    }

    /// <summary>Writes down where everything stands, in drawing order, so that equal neighbours can be drawn together.</summary>
    private void Place()
    {
        _placements.Clear();
        Place(_solid);
        Place(_seeThrough);
        Place(_casters);
        // A view of panels alone has no rows to send.
        if (_placements.Count > 0)
        {
            _placements.Send();
        }
    }

    private void Place(DrawList list)
    {
        for (var i = 0; i < list.Count; i++)
        {
            ref var item = ref list[i];
            // Panels bring their own matrix when they are drawn and take no rows.
            if (item.Renderer is null)
            {
                continue;
            }
            // The count before adding is the row at which this item begins.
            item.Row = _placements.Count;
            if (item.Renderer.DrawnAs != Surface.Figure)
            {
                _placements.Add(item.Renderer.PlaceFrom(_eye));
            }
            else
            {
                PlaceBones((SkinnedRenderer)item.Renderer);
            }
        }
    }

    private void PlaceBones(SkinnedRenderer figure)
    {
        var rest = figure.Mesh!.BindColumns.AsSpan();
        var bones = figure.Bones;
        // Three rows for each bone, as Rows has counted them in Add and GatherCasters.
        var rows = _placements.Take(rest.Length);
        for (var i = 0; i < rest.Length; i += 3)
        {
            // There may be fewer bones than the mesh expects, or some may be destroyed. Their rows
            // must be written all the same, as the shader reads a fixed number for each figure.
            if (i / 3 < bones.Length && bones[i / 3] is { IsDestroyed: false } bone)
            {
                bone.ColumnsFrom(_eye, rest.Slice(i, 3), rows.Slice(i, 3));
            }
            else
            {
                figure.Node.ColumnsFrom(_eye, s_atRest, rows.Slice(i, 3));
            }
        }
    }

    private void DrawItems(DrawList list)
    {
        MaterialState? used = null;
        for (var i = 0; i < list.Count;)
        {
            ref var item = ref list[i];
            var next = i + 1;
            if (item.Panel is { } panel)
            {
                DrawPanel(panel);
                // PanelPainter sets states of its own, so the next mesh has to apply its material
                // again.
                used = null;
            }
            else
            {
                while (next < list.Count && list[next].IsSameAs(item))
                {
                    next++;
                }
                var state = item.State!;
                // Goes by the look and not by the state object, so different materials that look
                // the same need no change between them.
                if (state.Look != used?.Look)
                {
                    used = state;
                    state.Apply();
                    DrawState.UseDepth(test: true, state.Info.WritesDepth);
                }
                // Must come before Describe: new lights raise the stamp, and that makes Describe
                // send them to the program.
                UseLights(item.Lights);
                Describe(state.Program);
                state.Program.Set(state.Program.Locations.Items, new Vector2(item.Row, item.Rows));
                item.Mesh!.Draw(item.Start, item.Count, next - i);
                // The count runs on across lists and cameras, so small views add up to a full
                // portion too.
                if (Graphics.IsSoftware && ++_draws % DrawsToPaint == 0)
                {
                    Graphics.Paint();
                }
            }
            i = next;
        }
    }

    private void DrawPanel(Panel panel)
    {
        var toClip = panel.Node.MatrixFrom(_eye) * _toClip;
        Vector2 size = new(_target.Width * _camera.Viewport.Z, _target.Height * _camera.Viewport.W);
        // A flat camera without solid things doesn't test depth. Clear may have left the depth of
        // an earlier camera standing there, which would otherwise hide the panel.
        DrawState.UseDepth(test: !panel.ShowsThrough && (_solid.Count > 0 || !_camera.Orthographic), write: false);
        // IsStill holds when the panel isn't turned and one UI unit covers PixelScale pixels to
        // within 0.002. With M22 = 1/360, a height of 720 and a scale of 1, 720 / 360 / 2 is 1, so
        // it does. M22 may be negative on targets that are turned over.
        PanelPainter.Draw(panel, PanelBuffer.Find(panel.Geometry), toClip, size, IsStill(toClip, size));
    }

    /// <summary>Glyphs were drawn for exactly the size at which the panel shows now.</summary>
    private bool IsStill(in Matrix4x4 toClip, Vector2 size) =>
        _camera.Orthographic && toClip.M12 == 0 && toClip.M21 == 0 && MathF.Abs(MathF.Abs(toClip.M22) * size.Y / 2 / UiRoot.PixelScale - 1) < 0.002f;

    /// <summary>What a shader shares between all its uses is set once for each camera and set of lights.</summary>
    private void UseLights(uint lights)
    {
        if (lights != _lights || lights == uint.MaxValue)
        {
            _lights = lights;
            _stamp++;
            // A studio camera gathers no scene lights, whichever its layers have chosen.
            _lighting.Gather(_camera.Studio ? 0 : lights, _camera, _eye);
        }
    }

    private void Describe(ShaderProgram program)
    {
        // The program has had these values since the last change of camera or lights, and programs
        // keep what was set.
        if (program.Stamp == _stamp)
        {
            return;
        }
        program.Stamp = _stamp;
        var at = program.Locations;
        program.Set(at.Matrix, _toClip);
        program.Set(at.Eye, (Vector3)_eye);
        program.Set(at.Right, _camera.Node.Right);
        program.Set(at.Up, _camera.Node.Up);
        program.Set(at.ShadowMatrix, _shadow.ToMap);
        // Wrapped in the clock's own precision before the cast, because a float loses its small
        // fractions as the number grows.
        program.Set(at.Time, (float)(Clock.Time % 86400));
        program.Set(at.FogColor, (Vector4)_around.FogColor);
        // The third number is one divided by the length of the fog, so that the shader can
        // multiply: 10 to 60 gives 0.02. The length is held at 0.01 or more, so equal ends don't
        // divide by zero. Without fog all four are 0.
        program.Set(at.Fog, !_around.Fog ? default : new Vector4(
            (int)_around.FogMode, _around.FogStart, 1 / Math.Max(_around.FogEnd - _around.FogStart, 0.01f), _around.FogDensity));
        _lighting.Describe(program, _around);
    }

    private void DrawSky()
    {
        // Without the shader, or with a matrix that can't be turned back into directions, the view
        // goes without a sky.
        if ((_sky ??= ShaderLibrary.Find("sky")) is not { } program || !Matrix4x4.Invert(_toClip, out var toWorld))
        {
            return;
        }
        UseLights(Lighting.Choose(0));
        program.Use();
        Describe(program);
        // The sun in the sky may stand elsewhere than the light comes from; only if SunSeen is
        // empty does the light decide.
        program.Set(program.Locations.SunDirection, Vector3.Normalize(_around.SunSeen ?? _lighting.SunDirection));
        program.Set(program.Find("uToWorld"), toWorld);
        program.Set(program.Find("uSkyColor"), new Vector3(_around.Sky.R, _around.Sky.G, _around.Sky.B));
        program.Set(program.Find("uHorizonColor"), new Vector3(_around.FogColor.R, _around.FogColor.G, _around.FogColor.B));
        DrawState.UseBlend(Blend.Off);
        DrawState.UseCull(0);
        // The sky comes after the solid things and is tested against their depth, so it fills only
        // what they left open. It writes none, so see-through things are not hidden by it.
        DrawState.UseDepth(test: true, write: false);
        ScreenPasses.DrawAll();
    }
}
