namespace Client;

/// <summary>What a new grade has brought: the weapon before and after, side by side.</summary>
public sealed class LegendWeaponJinjieWindow : WindowRoot
{
    private const string NameColour = "[fe6d2d]";
    private const int ShownLines = 6;

    /// <summary>The camera of the first picture stands aside, so that the two don't see each other's weapon.</summary>
    private const float BeforeX = -200;

    private List<LegendWeaponUpgrade>? _info;

    public override void InitWindow(bool open, int state, bool animated, object? parameters)
    {
        base.InitWindow(open, state, animated, parameters);
        _info = open ? parameters as List<LegendWeaponUpgrade> : null;
        if (open)
        {
            InitWindowDetail();
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "Btn")
        {
            InitWindow(false, 0);
        }
    }

    private void InitWindowDetail()
    {
        InitBefore();
        InitAfter();
    }

    private void InitBefore()
    {
        if (_info is [var row, ..])
        {
            Show(GetTrans("current"), row, BeforeX);
        }
    }

    private void InitAfter()
    {
        if (_info is [_, var row, ..])
        {
            Show(GetTrans("next"), row, 0);
        }
    }

    private void Show(Node? side, LegendWeaponUpgrade step, float cameraX)
    {
        var weapon = LegendWeaponSys.Instance.LwTableMgr.GetInfo(step.ID.type);
        SetLabel(GetTrans(GetTrans(side, "name"), "label_name"), NameColour + weapon?.name + TextData.GetText(EnumText.ET_PlusOf, $"{step.ID.grade}"));
        foreach (var (i, (text, value)) in LegendWeaponSys.AttributesOf(step).Where(line => line.Value > 0).Take(ShownLines).Index())
        {
            var line = GetTrans(GetTrans(side, "AttrLabel"), $"LabelWidget{i + 1}");
            SetActive(GetTrans(line, "pre"), false);
            SetLabel(GetTrans(line, "ppName"), TextData.GetText(text) + value);
        }
        if (weapon?.model is not { Length: > 0 } model || GetTrans(side, "weapon3DView") is not { } view)
        {
            return;
        }
        if (view.FindDeep("cardModelCamera") is { } stale && view.FindDeep("weaponRoot(Clone)") == null)
        {
            stale.DestroyNow();
        }
        Weapon3DView.AddTo(view).InitHolyWeapon(model, this, GetTrans(view, "weaponTextureRoot"), GetTrans(view, "weaponRotRoot"), 1);
        if (view.FindDeep("cardModelCamera") is { } camera)
        {
            camera.LocalPosition = camera.LocalPosition with { X = cameraX };
        }
    }
}
