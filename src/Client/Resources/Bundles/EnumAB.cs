namespace Client;

/// <summary>The groups of bundles; a bundle's name contains that of its group.</summary>
public enum EnumAB
{
    shaders_ab,
    uialtas_ab,
    ui_ab,
    model_ab,
    scenemodle_ab,
    scene_ab,
    model_ab_streampkg0,
    model_ab_streampkg1,
    scenemodle_ab_streampkg0,
    scenemodle_ab_streampkg1,
    scene_ab_streampkg0,
    scene_ab_streampkg1,
    update_ab,
    update_shader_ab,
    update_win_ab,
    update_scene_ab,
}
