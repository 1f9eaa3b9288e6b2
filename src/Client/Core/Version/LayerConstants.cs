namespace Client;

/// <summary>The layers of the scene: cameras, rays and contacts pick by them.</summary>
public static class LayerConstants
{
    public const int Default = 0;
    public const int TransparentFX = 1;
    public const int IgnoreRaycast = 2;
    public const int Water = 4;
    public const int Player = 8;
    public const int Enemy = 9;
    public const int OnlineEnemy = 10;
    public const int Item = 11;
    public const int Weapon = 12;
    public const int Ground = 13;
    public const int Building = 14;
    public const int Fx = 15;
    public const int SkillCaster = 16;
    public const int SkillBlock = 17;
    public const int Door = 18;
    public const int Pet = 19;
    public const int SceneTrigger = 20;

    /// <summary>Every window and its camera.</summary>
    public const int UI = 21;

    public const int SafeArea = 24;

    /// <summary>Names and bars over heads, and everything else that hangs in the scene as a widget.</summary>
    public const int HeadName = 25;

    public const int NoneIngore = 26;

    /// <summary>The fence of a race's gate, which stops only the hero.</summary>
    public const int RaceFence = 27;

    /// <summary>What no camera draws: windows that closed without being switched off.</summary>
    public const int Hidden = 28;

    public const int TDName = HeadName;

    private const int WindowModels = 22;
    private const int WindowShadows = 23;

    /// <summary>Names the layers and keeps those apart whose things never touch. Once, before the first scene.</summary>
    public static void Define()
    {
        Layers.Name(Default, "Default");
        Layers.Name(TransparentFX, "TransparentFX");
        Layers.Name(IgnoreRaycast, "Ignore Raycast");
        Layers.Name(Water, "Water");
        Layers.Name(Player, "Player");
        Layers.Name(Enemy, "Enemy");
        Layers.Name(OnlineEnemy, "OnlineEnemy");
        Layers.Name(Item, "Item");
        Layers.Name(Weapon, "Weapon");
        Layers.Name(Ground, "Ground");
        Layers.Name(Building, "Building");
        Layers.Name(Fx, "Fx");
        Layers.Name(SkillCaster, "SkillCaster");
        Layers.Name(SkillBlock, "SkillBlock");
        Layers.Name(Door, "Door");
        Layers.Name(Pet, "Pet");
        Layers.Name(SceneTrigger, "SceneTrigger");
        Layers.Name(UI, "UI");
        Layers.Name(SafeArea, "SafeArea");
        Layers.Name(HeadName, "3DName");
        Layers.Name(NoneIngore, "NoneIngore");
        Layers.Name(RaceFence, "RaceFence");
        Layers.Name(Hidden, "Hidden");
        for (var other = 0; other < 32; other++)
        {
            // Only whose animation may carry him into others minds the room round them.
            Layers.SetTouching(SkillBlock, other, other is SkillCaster or Enemy or OnlineEnemy);
            Layers.SetTouching(RaceFence, other, other == Player);
        }
        foreach (var layer in (int[])[IgnoreRaycast, UI, WindowModels, WindowShadows, HeadName, Hidden])
        {
            for (var other = 0; other < 32; other++)
            {
                Layers.SetTouching(layer, other, false);
            }
        }
    }
}
