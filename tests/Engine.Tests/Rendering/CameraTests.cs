/*
 * Checks how a camera turns world places into pixels and back, and which way its matrix looks. The
 * game loop and the window size are shared static state, so the constructor sets both before it
 * creates the camera, and Dispose resets them for later tests.
 */
namespace EngineTests;

public sealed class CameraTests : IDisposable
{
    private readonly Camera _camera;

    public CameraTests()
    {
        GameLoop.Reset();
        App.Resize(1200, 600);
        _camera = new Node { LocalPosition = new(0, 2, -10) }.Add<Camera>();
    }

    public void Dispose()
    {
        GameLoop.Reset();
        App.Resize(1280, 720);
    }

    [Fact]
    public void Pixels_count_from_the_bottom_left_and_depth_tells_before_from_behind()
    {
        var high = _camera.WorldToScreen(new Vector3(1, 4, 0));
        // The window's middle is (600, 300), and the point lies right of and above the line of
        // sight. Its depth is 0 - (-10) = 10.
        Assert.True(high.X > 600 && high.Y > 300 && Math.Abs(high.Z - 10) < 1e-4);
        Assert.True(_camera.WorldToScreen(new Vector3(0, 2, -20)).Z < 0);
        Assert.True(Vector3.Distance(new(1, 4, 0), _camera.ScreenToWorld(high)) < 1e-3);
        (var start, var direction) = _camera.ScreenRay(new(high.X, high.Y));
        // Follows the ray to the plane z = 0, where the original point lies.
        var hit = (Vector3)start + direction * (-start.Z is var way ? (float)way / direction.Z : 0);
        Assert.True(Vector3.Distance(new(1, 4, 0), hit) < 1e-3);
        _camera.Orthographic = true;
        Assert.True(Vector3.Distance(new(1, 4, 0), _camera.ScreenToWorld(_camera.WorldToScreen(new Vector3(1, 4, 0)))) < 1e-3);
    }

    [Fact]
    public void The_matrix_that_callers_see_looks_along_minus_z()
    {
        _camera.Node.LocalAngles = new(0, 90, 0);
        // Yaw 90 turns the node's forward, +z, to +x. The matrix takes -z there instead, so its z
        // axis is opposite to the node's.
        var stickUp = Vector3.TransformNormal(new(0, 0, -1), _camera.CameraToWorld);
        var stickRight = Vector3.TransformNormal(new(1, 0, 0), _camera.CameraToWorld);
        Assert.True(Vector3.Distance(Vector3.UnitX, stickUp) < 1e-5);
        Assert.True(Vector3.Distance(-Vector3.UnitZ, stickRight) < 1e-5);
    }
}
