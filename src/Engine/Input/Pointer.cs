/*
 * Turns the raw state of mouse and fingers into presses, drags, clicks and wheel turns for the
 * components on the node that is hit. Run drives it: See starts or moves a touch, and a touch no
 * longer seen goes to LetGo, which may end in Click. Aim and FindHit send a ray through the event
 * cameras, highest depth first, to find the node. Tell and Gather share s_targets as a stack, so a
 * handler may set off further notices while one is running.
 */
namespace Engine;

/// <summary>Finds what lies under mouse and fingers, and tells it what they do. Once a frame, in the input stage.</summary>
internal static class Pointer
{
    /// <summary>UI units that a press may wander and still be a click.</summary>
    public const float StillUnits = 5;

    private static readonly List<EventCamera> s_cameras = [];
    private static readonly List<Touch> s_touches = [];
    private static readonly List<IPointerTarget> s_targets = [];
    private static readonly RayHit[] s_hits = new RayHit[128];

    /// <summary>
    /// Runs at the first use of a static member, such as the first camera's Enter; until then Run
    /// is not part of the loop.
    /// </summary>
    static Pointer()
    {
        GameLoop.At(FrameStage.Input, Run, 10);
        // Held touches are dropped without a release notice. A button still down afterwards starts
        // a new touch, with a new press.
        GameLoop.Resetting += s_touches.Clear;
    }

    public static Touch? Current { get; private set; }

    public static Vector3 LastHitPoint { get; private set; }

    /// <summary>The frame in which a window last took the turn of the wheel.</summary>
    public static int WheelTakenIn { get; private set; }

    public static void Enter(EventCamera camera) => s_cameras.Add(camera);

    public static void Leave(EventCamera camera) => s_cameras.Remove(camera);

    /// <summary>Everything that follows a click on a node.</summary>
    public static void Click(Node node)
    {
        // Two separate passes, so that each listener has finished OnBeforeClick before the first
        // OnClick. Listeners are gathered anew for the second, so one switched off in the first
        // pass misses the click.
        Tell(node, static target => target.OnBeforeClick());
        Tell(node, static target => target.OnClick());
        EventCamera.RaiseClicked(node);
    }

    private static void Run()
    {
        var raw = RawInput.Current;
        // Marks all touches as unseen; See marks those still held, and the loop further down
        // releases the rest.
        foreach (var touch in s_touches)
        {
            touch.WasSeen = false;
        }
        if (raw.IsHeld(MouseButton.Left))
        {
            See(0, raw.Pointer);
        }
        foreach (var finger in raw.Fingers)
        {
            See(finger.Id, finger.Position);
        }
        // Backwards, so that RemoveAt does not shift the touches still to be checked. A touch
        // leaves the list before its release is told.
        for (var i = s_touches.Count - 1; i >= 0; i--)
        {
            var touch = s_touches[i];
            if (!touch.WasSeen)
            {
                s_touches.RemoveAt(i);
                if (touch.Id == 0)
                {
                    // The mouse still has a position after its button is up, so its last step
                    // counts for the drag and for what lies under it. A lifted finger has none and
                    // keeps its last one.
                    Move(touch, raw.Pointer);
                }
                LetGo(touch);
            }
        }
        Current = null;
        if (raw.Wheel != 0)
        {
            Scroll(raw.Pointer, raw.Wheel);
        }
    }

    private static void See(int id, Vector2 position)
    {
        foreach (var known in s_touches)
        {
            if (known.Id == id)
            {
                known.WasSeen = true;
                Move(known, position);
                return;
            }
        }
        Touch touch = new(id) { Position = position, WasSeen = true };
        s_touches.Add(touch);
        Press(touch);
    }

    private static void Press(Touch touch)
    {
        Current = touch;
        Aim(touch, out var camera);
        // Refused when nothing is hit, or when the camera takes one touch and another already
        // holds a node. The touch is in the list already, hence the check against itself. Without
        // a PressedNode it gives no notices later, wherever it moves.
        if (touch.HitNode is not { } node || camera is null || !camera.MultiTouch && s_touches.Exists(other => other != touch && other.PressedNode is not null))
        {
            TextField.Focused?.PressedElsewhere(null);
            return;
        }
        touch.PressedNode = node;
        touch.Camera = camera;
        // Set before OnPress goes out, so that this default can't overwrite a rule chosen during
        // the notice.
        touch.ClickRule = camera.Kind == EventCameraKind.Ui ? ClickRule.Always : ClickRule.BarelyMoved;
        TextField.Focused?.PressedElsewhere(node);
        Tell(node, static target => target.OnPress(true));
        EventCamera.RaisePressed(node, true);
    }

    private static void Move(Touch touch, Vector2 position)
    {
        Current = touch;
        touch.Delta = position - touch.Position;
        touch.TotalDelta += touch.Delta;
        touch.Position = position;
        // Aims even when the pointer stood still, since nodes may move beneath it and LetGo
        // compares the node hit last with the pressed one.
        Aim(touch, out _);
        if (touch.PressedNode is not { } node || touch.Delta == Vector2.Zero)
        {
            return;
        }
        var way = touch.Delta;
        if (!touch.IsDragging)
        {
            // Measures the distance from the start, not the path. At a PixelScale of 2 the limit
            // is 10 pixels: two steps of 6 to the right stay still at 6 and drag at 12, and the
            // first OnDrag gets all 12.
            if (touch.TotalDelta.Length() <= StillUnits * UiRoot.PixelScale)
            {
                return;
            }
            touch.IsDragging = true;
            // What is dragged shall stay under the pointer.
            way = touch.TotalDelta;
            Tell(node, static target => target.OnDragStart());
        }
        // Does the work of Tell by hand, because a lambda carrying the movement would allocate a
        // closure at each step.
        var first = Gather(node, false);
        for (var i = first; i < s_targets.Count; i++)
        {
            var target = s_targets[i];
            try
            {
                target.OnDrag(way);
            }
            catch (Exception fault)
            {
                Log.Exception(fault, $"{target.GetType().Name} on \"{node}\", dragged");
            }
        }
        s_targets.RemoveRange(first, s_targets.Count - first);
        EventCamera.RaiseDragged(node, way);
    }

    private static void LetGo(Touch touch)
    {
        Current = touch;
        if (touch.PressedNode is not { } node)
        {
            return;
        }
        // Decided before the notices below, since a handler of the release may hide the node.
        var clicks = ReferenceEquals(touch.HitNode, node) && node.Active
            && (touch.ClickRule == ClickRule.Always || touch.ClickRule == ClickRule.BarelyMoved && !touch.IsDragging);
        // Also to what was hidden or greyed since: tips and held skills end with the release.
        Tell(node, static target => target.OnPress(false), true);
        EventCamera.RaisePressed(node, false);
        if (touch.IsDragging)
        {
            Tell(node, static target => target.OnDragEnd(), true);
        }
        if (clicks)
        {
            Click(node);
        }
    }

    private static void Scroll(Vector2 position, float turns)
    {
        if (FindHit(position, out var camera) is not { } hit || camera?.Kind != EventCameraKind.Ui)
        {
            return;
        }
        // Set before anyone is asked: over a window the turn is lost to Input.Wheel even if no
        // component takes it. A hit through a World camera returns above and leaves the turn to
        // the game.
        WheelTakenIn = Clock.Frame;
        for (var node = hit.Node; node is not null; node = node.Parent)
        {
            for (var i = 0; i < node.Components.Count; i++)
            {
                var component = node.Components[i];
                if (component.IsRunning && component is IPointerTarget target && target.OnScroll(turns))
                {
                    return;
                }
            }
        }
    }

    private static void Aim(Touch touch, out EventCamera? camera)
    {
        var hit = FindHit(touch.Position, out camera);
        touch.HitCollider = hit?.Collider;
        if (hit is { } found)
        {
            touch.HitPoint = LastHitPoint = found.Point;
        }
    }

    public static RayHit? FindHit(Vector2 position, out EventCamera? by)
    {
        SortByDepth();
        foreach (var events in s_cameras)
        {
            // Cameras that draw into a target of their own are passed over, since the pointer's
            // position refers to the screen.
            if (events.Camera is not { IsRunning: true, Target: null } camera)
            {
                continue;
            }
            var place = camera.ScreenToViewport(new(position, 0));
            if (place.X < 0 || place.Y < 0 || place.X > 1 || place.Y > 1)
            {
                continue;
            }
            // Through the middle of the pixel: neighbours often meet exactly at its edge, where both could be missed.
            (var start, var direction) = camera.ScreenRay(position + new Vector2(0.5f));
            var mask = events.LayerMask & camera.LayerMask;
            var count = Physics.RayAll((Vector3)start, direction, s_hits, camera.Far - camera.Near, mask);
            // The first hit counts as the nearest, which relies on RayAll giving hits in order of
            // distance. A camera that finds nothing lets the next one try.
            var best = events.Kind == EventCameraKind.World ? count > 0 ? s_hits[0] : null : Topmost(s_hits.AsSpan(0, count));
            // Empties the used slots, so that the shared array does not keep destroyed nodes
            // alive.
            Array.Clear(s_hits, 0, count);
            if (best is not null)
            {
                by = events;
                return best;
            }
        }
        by = null;
        return null;
    }

    /// <summary>Depths change at any time; there are few cameras, and they are nearly always in order.</summary>
    private static void SortByDepth()
    {
        for (var i = 1; i < s_cameras.Count; i++)
        {
            var camera = s_cameras[i];
            var place = i;
            // Insertion sort, highest first: depths 1, 3, 2 become 3, 1, 2 and then 3, 2, 1. The
            // strict comparison leaves equal depths in their present order; a missing camera
            // counts as 0.
            while (place > 0 && (s_cameras[place - 1].Camera?.Depth ?? 0) < (camera.Camera?.Depth ?? 0))
            {
                s_cameras[place] = s_cameras[place - 1];
                place--;
            }
            s_cameras[place] = camera;
        }
    }

    private static RayHit? Topmost(ReadOnlySpan<RayHit> hits)
    {
        RayHit? best = null;
        DrawingPlace bestPlace = default;
        foreach (var hit in hits)
        {
            var place = DrawingPlace.Of(hit.Node);
            // Without a panel the left side is null, which differs from false, so the hit counts;
            // only a panel that does not show the point rules it out.
            if (place.Panel?.Shows(hit.Point) != false && (best is null || place.IsAbove(bestPlace)))
            {
                best = hit;
                bestPlace = place;
            }
        }
        return best;
    }

    private static void Tell(Node node, Action<IPointerTarget> notice, bool evenHidden = false)
    {
        var first = Gather(node, evenHidden);
        // A nested notice adds its listeners behind these and removes them before it returns. With
        // three gathered here, a click from a handler uses places 3 and up, and the count is 3
        // again afterwards. Catching each fault lets the others hear the notice and the clean-up
        // run.
        for (var i = first; i < s_targets.Count; i++)
        {
            var target = s_targets[i];
            try
            {
                notice(target);
            }
            catch (Exception fault)
            {
                Log.Exception(fault, $"{target.GetType().Name} on \"{node}\", hit by the pointer");
            }
        }
        s_targets.RemoveRange(first, s_targets.Count - first);
    }

    /// <summary>
    /// Puts those who listen on the node behind the others in the list, since handlers may cause further notices, and add or remove components.
    /// </summary>
    private static int Gather(Node node, bool evenHidden)
    {
        var first = s_targets.Count;
        for (var i = 0; i < node.Components.Count; i++)
        {
            var component = node.Components[i];
            // With evenHidden, components that are not running are told too, so that a press or
            // drag they heard begin also ends for them.
            if (component is IPointerTarget target && (component.IsRunning || evenHidden))
            {
                s_targets.Add(target);
            }
        }
        return first;
    }
}
