namespace RecordGenerator;

/// <summary>Writes the list of windows: class or script, template, and what closing and a change of scene do to them.</summary>
internal static class WindowWriter
{
    public static string Write(Sheet sheet)
    {
        var code = new CodeText();
        code.Line("namespace Client;");
        code.Line("partial class WindowCatalog");
        code.Line("{");
        code.Line("private static WindowInfo[] CreateWindows() =>");
        code.Line("[");
        foreach (var row in sheet.Rows.Where(r => r["kind"] != "none"))
        {
            code.Line($"new((TarvoWindowEnum){row["id"]}, {CodeText.Quote(row["class"])}, {CodeText.Quote(row["lua_file"])}, {CodeText.Quote(row["template"])}, "
                + $"{(row["closes_main"] == "yes" ? "true" : "false")}, WindowCloseBehaviour.{row["on_close"]}, WindowBehaviourOnSceneChange.{row["on_scene_change"]}),");
        }
        code.Line("];");
        code.Line("}");
        return code.ToString();
    }
}
