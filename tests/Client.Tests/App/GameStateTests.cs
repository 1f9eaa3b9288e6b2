/*
 * Sends the game from state to state by events and checks which state, scene and map it ends up
 * with. The constructor puts TestScenes in place of the scene source and writes four map files, so
 * that scenes can be present, missing or never ready. Go raises the request, and the client's
 * frames then carry the loading on until the awaited state is reached. Each test has to begin at
 * the login screen, so Dispose leads back there before it restores the shared scene source.
 */
using System.Collections;
using tools.MapData;

namespace Client.Tests;

public sealed class GameStateTests : IDisposable
{
    private readonly ClientFixture _client;
    /// <summary>
    /// Read before the constructor's body runs, so this is the source from before the exchange.
    /// </summary>
    private readonly ISceneSource? _scenes = Scenes.Source;
    private readonly GameStateMgr _states = GameStateMgr.Instance;

    public GameStateTests(ClientFixture client)
    {
        _client = client;
        Scenes.Source = new TestScenes(_scenes!);
        SaveMap("river", "Assets/Scenes/River.scene");
        SaveMap("hill", "Assets/Scenes/Hill.scene");
        // Has a map file but no scene: TestScenes does not know "Gone" and asks the source behind
        // it.
        SaveMap("gone", "Assets/Scenes/Gone.scene");
        SaveMap("bog", "Assets/Scenes/Bog.scene");
    }

    public void Dispose()
    {
        // A loop, because a choice may lead to another trouble; the ten frames let each choice
        // take effect.
        while (Trouble.Current is { } trouble)
        {
            trouble.Choose(0);
            _client.Frames(10);
        }
        EventSys.Instance.AddEventNow(Event.UI_Msg_LoginOut);
        _client.Until(() => _states.GetCurStateType() == EGameStateType.LoginState);
        // Comes last, since a loading still under way would go on with the wrong source.
        Scenes.Source = _scenes;
    }

    [Fact]
    public void Start_leads_to_the_login_screen_with_all_systems()
    {
        Assert.Equal("Login", Scenes.Active.Name);
        Assert.Null(Trouble.Current);
        Assert.IsType<GameActorManager>(ActorManager.Instance);
        Assert.Equal(
            SystemManager.SystemsOfPhase(true).Count() + SystemManager.SystemsOfPhase(false).Count(), SystemManager.Instance.m_CoreSystems.Count);
        Assert.Single(Scenes.Find("_GameRoot")!.Components, component => component is TarvoWindowMgr);
    }

    [Fact]
    public void Maps_open_their_scenes_and_drop_requests_meanwhile()
    {
        Logged.Expect("no such map");
        Go(EGameStateType.GameState, "river");
        // Arrives while the river is still loading and is dropped, not queued, so the game ends in
        // GameState at the river.
        Go(EGameStateType.MainCityState, "hill");
        _client.Until(() => _states.GetCurStateType() != EGameStateType.LoadingState);

        Assert.Equal(EGameStateType.GameState, _states.GetCurStateType());
        Assert.Equal("River", Scenes.Active.Name);
        Assert.DoesNotContain(Scenes.Loaded, scene => scene.Name == "Login");
        Assert.Equal("Assets/Scenes/River.scene", LoadingState.m_reqmap!.m_sceneName);
        Assert.True(_states.CheckIsSameScene("river"));
        Assert.False(_states.CheckIsSameScene("hill"));

        // With the loading window closed, an unknown map is merely logged: state, scene and
        // requested map stay as they were and no trouble is shown.
        TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.loading_ui_window, false);
        Go(EGameStateType.MainCityState, "no such map");
        Assert.Null(Trouble.Current);
        Assert.Equal(EGameStateType.GameState, _states.GetCurStateType());
        Assert.Equal("Assets/Scenes/River.scene", LoadingState.m_reqmap!.m_sceneName);

        // There is nothing to go on with beneath the loading picture.
        HandleLoadingWindow.Open();
        Go(EGameStateType.MainCityState, "no such map");
        Assert.NotNull(Trouble.Current);
    }

    [Fact]
    public void Logout_while_loading_comes_next()
    {
        Go(EGameStateType.GameState, "hill");
        // Unlike a request for a map, a logout during loading is remembered. The state remains
        // LoadingState for now, and login follows.
        EventSys.Instance.AddEventNow(Event.UI_Msg_LoginOut);
        Assert.Equal(EGameStateType.LoadingState, _states.GetCurStateType());
        _client.Until(() => _states.GetCurStateType() == EGameStateType.LoginState);
        Assert.Equal("Login", Scenes.Active.Name);
    }

    [Fact]
    public void Missing_scene_leaves_a_way_out()
    {
        Logged.Expect("There is no scene");
        Go(EGameStateType.GameState, "gone");
        _client.Until(() => Trouble.Current != null);
        Trouble.Current!.Choose(0);
        _client.Until(() => _states.GetCurStateType() == EGameStateType.LoginState);
        Assert.Equal("Login", Scenes.Active.Name);
        Assert.Null(Trouble.Current);
    }

    /// <summary>Its walls would stand in the way wherever the hero goes.</summary>
    [Fact]
    public void Scene_that_was_given_up_does_not_turn_up_later()
    {
        Go(EGameStateType.GameState, "bog");
        // Filling "Bog" does not end by itself, so the trouble comes only after the loading has
        // hung for a while; hence the limit of 90.
        _client.Until(() => Trouble.Current != null, 90);
        Trouble.Current!.Choose(0);
        // Released only after the scene was given up. If its loading were still alive it would
        // finish now and show within the ten frames.
        TestScenes.IsBogPassable = true;
        _client.Until(() => _states.GetCurStateType() == EGameStateType.LoginState);
        _client.Frames(10);
        Assert.DoesNotContain(Scenes.Loaded, scene => scene.Name == "Bog");
    }

    /// <summary>
    /// The event is handled within this call, so a test can check the state on its next line.
    /// </summary>
    private static void Go(EGameStateType state, string map) => EventSys.Instance.AddEventNow(Event.ChangeGameState, state, map);

    private void SaveMap(string name, string scene)
    {
        var map = new ReqMap { m_sceneName = scene, m_CameraPosition = new(), m_CameraEulerAngles = new() };
        Files.Write($"{_client.DataFolder}/MapFile/{name}.mapFile", Wire.Encode(map));
    }

    private sealed class TestScenes(ISceneSource others) : ISceneSource
    {
        /// <summary>
        /// Static, so that a test can release the scene without holding the instance. It stays true
        /// afterwards; only one test loads "Bog".
        /// </summary>
        public static bool IsBogPassable { get; set; }

        public bool Has(string name) => name is "River" or "Hill" or "Bog" || others.Has(name);

        public IEnumerator Fill(Scene scene, Action<float> progress)
        {
            // Yielding before and after the progress spreads the loading over several frames,
            // which leaves room for requests that arrive meanwhile. "Bog" stays in the loop until
            // it is released, the others pass after one turn.
            yield return null;
            progress(0.5f);
            do
            {
                yield return null;
            }
            while (scene.Name == "Bog" && !IsBogPassable);
        }
    }
}
