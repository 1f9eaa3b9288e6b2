/*
 * Checks how UI templates written as XML become node trees. Write puts the XML into a temporary
 * folder, Expand resolves the used pieces and reports problems, Parse or Load builds a template,
 * and Copy makes the nodes that the tests look up by name and compare. The constructor and Dispose
 * set and clear static hooks in UiResources around a test, so a hook that one test sets does not
 * answer in the next.
 */
namespace EngineTests;

public sealed class TemplateTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("templates").FullName;

    public TemplateTests()
    {
        GameLoop.Reset();
        ComponentTypes.Register(typeof(TemplateTests).Assembly);
        // The border of 10 makes frame a sliced sprite, while icon has none and stays a simple one
        // of 64 x 64. Any other name finds no atlas, which is how "missing" becomes a problem.
        Atlas atlas = new(new AtlasFile("test", [TestSprites.NewSprite("frame", 90, 60, new(10, 10, 10, 10)), TestSprites.NewSprite("icon", 64, 64, default)]));
        UiResources.AtlasBySprite = name => atlas.Has(name) ? atlas : null;
        UiResources.Forget();
    }

    public void Dispose()
    {
        GameLoop.Reset();
        (UiResources.AtlasBySprite, UiResources.TextById, UiResources.NodeByPath) = (null, null, null);
        UiResources.Forget();
        Directory.Delete(_folder, true);
    }

    /// <summary>
    /// Its fields cover what an attribute can fill: a number, a node, a component on a node, a list
    /// of nodes and a list of words. Attributes leave out the m_ prefix, so speed sets m_speed.
    /// </summary>
    public sealed class ShopWindow : Component
    {
        public float m_speed;
        public Node? m_target;
        public Label? title;
        public List<Node> rows = [];
        public string[] words = [];
    }

    private string Write(string name, string text)
    {
        var path = Path.Combine(_folder, name + ".xml");
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
        return path;
    }

    [Fact]
    public void Tags_become_nodes_with_components_values_and_references()
    {
        Write("pieces/button", """<sprite name="button" sprite="frame" size="160 56" collider="yes"><label name="label" font-size="24"/></sprite>""");
        var path = Write("shop", """
            <panel name="shop" component="ShopWindow" speed="2.5" target="icon" title="heading" rows="btn_ok icon" words="a, b c" depth="4">
              <label name="heading" at="0 100" align="center" overflow="grow-height" text="One\ntwo" color="ff0000" text-id="12"/>
              <sprite name="icon" sprite="icon" active="no"/>
              <use template="button" name="btn_ok" at="10 -20" depth="3">
                <set node="label" text="Buy" at="3 4"/>
                <add component="BoxCollider" size="1 2 3"/>
              </use>
            </panel>
            """);
        List<string> problems = [];
        // The use element gives way to the content of pieces/button.xml, found by its bare name,
        // with its own name, place and depth and the set and add elements applied on top.
        var expanded = Template.Expand(path, problems.Add)!;
        Assert.Empty(problems);
        Assert.DoesNotContain("<use", expanded);
        var template = Template.Parse(expanded)!;
        Assert.False(template.Active);
        var shop = template.Copy();
        var window = shop.Get<ShopWindow>()!;
        Assert.Equal(("shop(Clone)", 4, 2.5f), (shop.Name, shop.Get<Panel>()!.Depth, window.m_speed));
        Assert.Same(shop.Find("icon"), window.m_target);
        Assert.Same(shop.Find("heading")!.Get<Label>(), window.title);
        // The order is that of the rows attribute and not of the document, where icon comes before
        // btn_ok.
        Assert.Equal([shop.Find("btn_ok")!, shop.Find("icon")!], window.rows);
        Assert.Equal(["a", "b c"], window.words);
        // The raw string holds a backslash and an n as two characters; reading the template turns
        // them into a line break.
        Assert.Equal((TextAlignment.Center, TextOverflow.GrowHeight, "One\ntwo", 12),
            (window.title!.Alignment, window.title.Overflow, window.title.Text, window.title.TextId));
        Sprite button = shop.Find("btn_ok")!.Get<Sprite>()!, icon = shop.Find("icon")!.Get<Sprite>()!;
        Assert.Equal((SpriteKind.Sliced, new Vector2(160, 56), new Vector3(10, -20, 0)), (button.Kind, button.Size, button.Node.LocalPosition));
        Assert.Equal((SpriteKind.Simple, new Vector2(64, 64), false), (icon.Kind, icon.Size, icon.Node.OwnActive));
        Assert.Equal(("Buy", new Vector3(3, 4, 0)), (button.Node.Find("label")!.Get<Label>()!.Text, button.Node.Find("label")!.LocalPosition));
        Assert.Equal((3, 3), (button.Depth, button.Node.Find("label")!.Get<Label>()!.Depth));
        // The first box comes from collider="yes" and takes the sprite's size with a thickness of
        // 1; the add element puts a second one beside it.
        Assert.Equal([new(160, 56, 1), new(1, 2, 3)], button.Node.GetAllBelow<BoxCollider>().Select(box => box.Size));
    }

    /// <summary>A property without a stored field behind it would be lost between template and copy.</summary>
    [Fact]
    public void Whatever_a_template_can_set_is_still_set_in_its_copies()
    {
        Dictionary<Type, object> samples = new()
        {
            [typeof(int)] = 3,
            [typeof(float)] = 0.25f,
            [typeof(bool)] = true,
            [typeof(string)] = "text",
            [typeof(Color)] = new Color(0.5f, 0.25f, 1),
            [typeof(Vector2)] = new Vector2(2, 3),
            [typeof(Vector3)] = new Vector3(2, 3, 4),
        };
        List<string> lost = [];
        foreach (var type in typeof(Component).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(Component)) && type is { IsAbstract: false, IsPublic: true }))
        {
            foreach (var property in type.GetProperties()
                .Where(p => p.SetMethod is { IsPublic: true, IsStatic: false } && p.DeclaringType != typeof(Component)))
            {
                // The second value of an enum is taken because the first is often the default, and
                // a lost default would look as if it were kept. Types without a sample give null
                // and are passed over.
                var sample = property.PropertyType.IsEnum ? Enum.GetValues(property.PropertyType).GetValue(1)
                    : samples.GetValueOrDefault(property.PropertyType);
                var template = Node.NewTemplate("one");
                var component = template.Add(type);
                if (sample is not null)
                {
                    property.SetValue(component, sample);
                    // The value is read back because a setter may change what it is given, so only
                    // a difference between template and copy counts as a loss.
                    object? set = property.GetValue(component), copied = property.GetValue(template.CopyAsTemplate().Get(type));
                    if (!Equals(set, copied))
                    {
                        lost.Add($"{type.Name}.{property.Name}: {set} became {copied}");
                    }
                }
            }
        }
        Assert.Empty(lost);
    }

    [Fact]
    public void Sizes_are_said_in_words_where_a_file_explains_them()
    {
        Directory.CreateDirectory(Path.Combine(_folder, "pieces"));
        // A line holds the attribute, the word, its number and perhaps a note, with any run of
        // blanks between them. Write would add .xml, so the file is written directly.
        File.WriteAllText(Path.Combine(_folder, "pieces", "words.txt"), "# The sizes\nfont-size  body  19  most texts\nfont-size title 28\n");
        Write("pieces/heading", """<label name="heading" font-size="title"/>""");
        var path = Write("page", """<node name="page"><use template="heading"/><label name="text" font-size="body"/><label font-size="24"/></node>""");
        List<string> problems = [];
        var page = Template.Parse(Template.Expand(path, problems.Add)!)!;
        Assert.Equal((28, 19), (page.Find("heading")!.Get<Label>()!.FontSize, page.Find("text")!.Get<Label>()!.FontSize));
        // Once words exist for font-size, a bare number is a problem. The first test has no
        // words.txt, and there 24 passes.
        Assert.Equal([$"{path}:1: \"24\" is no font-size; there are body, title."], problems);
    }

    [Fact]
    public void What_is_wrong_is_named_by_file_and_line_and_left_out()
    {
        Write("loop", """<use template="loop"/>""");
        var path = Write("bad", """
            <node name="bad" component="NoSuchWindow">
              <label name="a" font-size="big" colour="ff0000"/>
              <sprite name="b" sprite="missing" kind="round"/>
              <use template="nothing" name="c"/>
              <node component="ShopWindow" target="nobody"/>
              <use template="loop"/>
              <label name="d" text="still here"/>
              <label name="e"
            </node>
            """);
        List<string> problems = [];
        Template.Expand(path, problems.Add);
        foreach ((var line, var word) in ((int, string)[])[(1, "NoSuchWindow"), (2, "big"), (2, "colour"), (3, "missing"), (3, "round"), (4, "nothing"),
            (5, "nobody"), (9, "left out")])
        {
            Assert.Contains(problems, problem => problem.StartsWith($"{path}:{line}:", StringComparison.Ordinal) && problem.Contains(word));
        }
        Assert.Contains(problems, problem => problem.Contains("loop.xml:1:") && problem.Contains("uses itself"));
        Assert.Equal(9, problems.Count);
        // XML that is not well formed gives no template at all. With the open tag cut out, Load
        // passes over the other mistakes and keeps the rest.
        Assert.Null(Template.Load(path));
        File.WriteAllText(path, File.ReadAllText(path).Replace("<label name=\"e\"", ""));
        Assert.Equal("still here", Template.Load(path)!.Find("d")!.Get<Label>()!.Text);
        Assert.Null(Template.Load(Path.Combine(_folder, "none.xml")));
    }

    [Fact]
    public void A_copy_has_its_texts_and_the_templates_that_it_refers_to()
    {
        var row = Template.Parse("""<widget name="row" size="50 20"/>""")!;
        UiResources.NodeByPath = path => path == "ui/row" ? row.Copy() : null;
        UiResources.TextById = (id, label) => label.Text = $"text {id}";
        var template = Template.Parse("""
            <node name="window" active="no">
              <node name="first"/>
              <ref name="item" path="ui/row" at="5 6"/>
              <node name="hidden" active="no"><label name="label" text-id="7" text="old"/></node>
            </node>
            """)!;
        var copy = template.Copy();
        // The label sits in a hidden node, yet copying replaces its old text through TextById
        // without any tick.
        Assert.Equal("text 7", copy.FindDeep("label")!.Get<Label>()!.Text);
        Assert.Equal(["first", "item", "hidden"], copy.Children.Select(child => child.Name));
        var item = copy.Find("item")!;
        Assert.Equal((new Vector3(5, 6, 0), 50), (item.LocalPosition, item.Get<Widget>()!.Width));
        Assert.False(item.Active || copy.Active);
    }
}
