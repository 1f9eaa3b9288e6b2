namespace Client;

/// <summary>The panel at the left of the main screen. Its lists of tasks and of the team, and the guild challenge's ranks, are still to come.</summary>
[Pending]
public sealed partial class PrimaryTaskModule : ModuleRoot
{
    public override void HandleWidgetClick(Node obj)
    {
        if (obj.Name == "target" || obj.Name.Contains(Row))
        {
            HandleStartAI();
        }
    }

    protected override void CreateModule() => ListenToTargets();

    protected override void InitModule(bool isOpen, int state)
    {
        if (isOpen)
        {
            InitSceneTargetRoot();
        }
    }
}
