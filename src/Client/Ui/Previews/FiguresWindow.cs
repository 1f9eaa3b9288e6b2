/*
 * Lays out one labelled cell for each kind of preview, so that the ways to fill a Card3DView can
 * be compared at a glance. InitWindow resets the counter and then calls Show for each kind; Show
 * gets its cell from Place, which also moves the counter on, and runs the given Init method on the
 * view in it. The last cell is filled directly with a Util3DView.
 */
namespace Client;

/// <summary>For developers: every way to show a figure in a window, side by side. Nothing in the game opens it; "--window" does.</summary>
public sealed class FiguresWindow : WindowRoot
{
    private const int Magistrate = 1001, Columns = 7;

    private int _count;

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        // Without the NPC row 1001 or its monster the window stays empty, since several cells use
        // that monster.
        if (!open || TableLoader.Instance.Find<ResNPC>(Magistrate)?.monsterID is not { } man)
        {
            return;
        }
        // Starting again at 0 puts the cells in the same places when the window is reopened.
        _count = 0;
        var tables = TableLoader.Instance;
        // An empty table gives id 0, and a view that finds no row for it shows nothing.
        var (pet, mini) = (tables.All<ResPet>().FirstOrDefault()?.ID ?? 0, tables.All<ResTravelMonster>().FirstOrDefault()?.ID ?? 0);
        ResMount horse = new() { Model = "horse_red", UIScale = 0.9f, Rotate = new() { y = -35 } };
        ResShenqi gourd = new() { prefab = "gourd", uiposition = new() { Y = 1 } };
        Show("Card", (view, picture, turn) => view.InitCard(new(new CardInfo_one()) { m_monsterID = man }, picture, this, turn, hasShadow: true));
        Show("Talk", (view, picture, turn) => view.InitTalk(man, this, picture, turn));
        Show("TalkMount", (view, picture, turn) => view.InitTalkMount(horse, this, picture, turn, 0.6f));
        Show("Player", (view, picture, turn) =>
        {
            view.InitPlayer("female_xiake", this, picture, turn, "cardprefabroot");
            // Has to follow InitPlayer, which makes the model that is handed over here.
            ShowLianHuaTai(view.ModelTrans!, null);
        });
        Show("Mount", (view, picture, turn) => view.InitMount(horse, this, picture, turn, 0.8f, true));
        Show("Npc", (view, picture, turn) => view.InitNpc(Magistrate + 1, this, picture, turn, default));
        Show("WildBoss", (view, picture, turn) => view.InitWildBoss(man, this, picture, turn, new(0, 30, 0)));
        Show("Shenqi", (view, picture, turn) => view.InitShenqi(gourd, this, picture, turn, 3));
        Show("Yuxi", (view, picture, turn) => view.InitYuxi(new() { prefab = "seal" }, this, picture, turn, 3));
        Show("NewYuxi", (view, picture, turn) => view.InitNewYuxi("seal", this, picture, turn));
        Show("Pet", (view, picture, turn) => view.InitPet(pet, this, picture, turn));
        Show("PetWithAction", (view, picture, turn) => view.InitPetWithAction(pet, this, picture, turn, default));
        Show("MiniHero", (view, picture, turn) => view.InitMiniHero(mini, this, picture, turn));
        var any = Place("Util3DView");
        any.GetOrAdd<Util3DView>().InitUtil3DView(new("tiger", RessType.RT_MonsterPrefab, any, "util3dviewroot", this, "cardTexture", 0.8f, -35, 0, 0, false));
    }

    private void Show(string name, Action<Card3DView, Node?, Node?> init)
    {
        var view = Card3DView.AddTo(Place(name));
        // Place has already counted this cell, so the offsets start at 1. None is 0, and the views
        // therefore turn their stage and not the node it hangs on.
        view.XOffset = _count;
        init(view, view.Node.Find("cardTexture"), view.Node.Find("cardpersonRoot"));
    }

    private Node Place(string name)
    {
        // A cell from an earlier opening is found by its name and used again. Cell 0 goes to x
        // -525 and y 150; cell 7 starts the second row at x -525 and y -160.
        var place = Node.Find(name) ?? GetTrans("place")!.Copy(Node);
        (place.Name, place.LocalPosition) = (name, new(((_count % Columns) - (Columns / 2)) * 175, 150 - (_count / Columns * 310), 0));
        _count++;
        place.SetActive(true);
        SetLabel(place.Find("name"), name);
        return place.Find("card3dview")!;
    }
}
