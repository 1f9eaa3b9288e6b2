namespace Client.Tests;

/// <summary>The tour can fail: a sound window gets one fault of each kind.</summary>
public sealed class VisitTests(ClientFixture client) : Visit(client)
{
    private Label? _choice;

    [Fact]
    public void Each_kind_of_fault_is_found()
    {
        var highest = 0;
        EventSys.Instance.AddHandler(Event.BagChange, ChooseAnew);
        var findings = FindingsAt(new(TarvoWindowEnum.wait_ui_window)
        {
            Open = _ =>
            {
                var window = TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.wait_ui_window, true)!;
                window.Node.Find("faults")?.DestroyNow();
                Node faults = new("faults", window.Node);
                highest = Math.Max(highest, CAccMgr.Instance.Level);
                foreach (var text in (string[])[TextData.GetText(987654321), "Costs #STR0#", $"Level {highest}", string.Concat(Enumerable.Repeat("long ", 99))])
                {
                    var label = new Node("label", faults).Add<Label>();
                    label.Overflow = TextOverflow.Clamp;
                    label.Width = 300;
                    label.Height = 40;
                    label.Text = text;
                }
                _choice = new Node("choice", faults).Add<Label>();
                _choice.Text = "The second one";
                var fine = new Node("fine_print", faults).Add<Label>();
                (fine.FontSize, fine.Text) = (12, "Read me");
                faults.Add<Sprite>().SpriteName = "no_such_sprite";
                faults.Add<BoxCollider>();
                Listener.Of(faults).Click = _ => throw new InvalidOperationException("A fault in a button.");
                Log.Warning("A warning.");
                window.GetTrans("no_such_node");
                window.TryGetTrans("excused_node");
                AudioSys.Instance.PlayEffect("no_such_sound");
                ConstantsData.GetValue(-1);
                CNetSys.Instance.SendNetMsg((CS_CMD)123456, null, null, needPopErrWindow: false);
            },
        });
        TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.wait_ui_window)?.Node.Find("faults")?.DestroyNow();
        EventSys.Instance.RemoveHander(this);

        Assert.All(
            ["[NO LABEL]", "#STR0#", "too small", "can't be read", "no_such_sprite", "A fault in a button", "A warning", "no_such_node", "no_such_sound",
                "no constant -1",
                "lies under", "Nobody answers", "can't be left", "reads otherwise", "News took away"],
            kind => Assert.Contains(findings, finding => finding.Contains(kind)));
        Assert.DoesNotContain(findings, finding => finding.Contains("excused_node"));
    }

    private void ChooseAnew()
    {
        if (_choice is { IsDestroyed: false })
        {
            _choice.Text = "The first one";
        }
    }
}
