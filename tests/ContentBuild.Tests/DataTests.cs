/*
 * Builds small sets of tables, texts, trees, packages and links, and compares what the store then
 * returns. Each test writes its sources into a ContentFolder and builds them, some more than once,
 * to see what a second run does with the output of the first. The test framework makes a new
 * object for each test, so no folder is shared.
 */
namespace Torvik.Quenbar.ContentBuild.Tests;

public sealed class DataTests : IDisposable
{
    readonly ContentFolder _content = new();

    public void Dispose() => _content.Dispose();

    /// <summary>
    /// A table may be a bare list or an object with Entries, and both forms are joined into one
    /// object. Entries are ordered by Id across the files, here 3, 7, 12, and keys by name.
    /// Comments and a trailing comma are accepted and vanish, whereas the settings file keeps even
    /// its spaces.
    /// </summary>
    [Fact]
    public void Tables_and_texts_are_joined_from_the_files_of_all_features()
    {
        _content.With("Tables/Dish/Waffle.json", """[{"Id": 12, "Name": "Süß"}, /* the first */ {"Id": 3},]""")
            .With("Tables/Dish/Juice.json", """{"Slots": 4, "Entries": [{"Id": 7, "Steps": [{"Id": 1}]}], "Rate": 0.5}""")
            .With("Texts/en/Shop.json", """{"SHOP": "Shop", "BUY": "Buy it"}""")
            .With("Texts/en/Main.json", """{"PLAY": "Play"}""")
            .With("Settings/Server.json", """{ "Address": "" }""");
        var store = _content.Build();
        Assert.Equal(
            """{"Entries":[{"Id":3},{"Id":7,"Steps":[{"Id":1}]},{"Id":12,"Name":"Süß"}],"Rate":0.5,"Slots":4}""",
            store.ReadText("Tables/Dish"));
        Assert.Equal("""{"BUY":"Buy it","PLAY":"Play","SHOP":"Shop"}""", store.ReadText("Texts/en"));
        Assert.Equal("""{ "Address": "" }""", store.ReadText("Settings/Server"));
    }

    [Fact]
    public void What_two_files_say_differently_is_a_fault()
    {
        // One fault for each expected line: Id 2 is already in A.json, an entry has no Id, PLAY
        // has another text, N is not a text, and a colon is missing.
        _content.With("Tables/Dish/A.json", "[\n{\"Id\": 1},\n{\"Id\": 2}]").With("Tables/Dish/B.json", "[{\"Id\": 2},\n{\"Name\": \"\"}]")
            .With("Texts/en/A.json", "{\"PLAY\": \"Play\"}")
            .With("Texts/en/B.json", "{\n\n\"PLAY\": \"Go\",\n\"N\": 5}")
            .With("Texts/en/C.json", "{\n\"A\" \"B\"}");
        // Only the part before the first colon is compared, so the messages can be reworded
        // freely.
        Assert.Equal(
            ["Tables/Dish/B.json(1)", "Tables/Dish/B.json(2)", "Texts/en/B.json(3)", "Texts/en/B.json(4)", "Texts/en/C.json(2)"],
            _content.Errors().Select(error => error[..error.IndexOf(':')]));
    }

    [Fact]
    public void A_tree_keeps_its_settings_and_its_text()
    {
        var root = _content.With(
            "A/Combo.prefab.xml", "<object name=\"Combo\">\n<!-- aside --><Label size=\"1,2\">\n Well done! </Label></object>")
            .Build()
            .Node("A/Combo.prefab")!;
        // The comment in the source is not counted as a child, so Label is child 0. Its text
        // arrives as the setting "text", without the line break and spaces round it.
        Assert.Equal(("Combo", "1,2", "Well done!"), (root["name"], root.Children[0]["size"], root.Children[0]["text"]));
    }

    [Fact]
    public void A_package_lists_what_lies_in_its_folder_and_links_are_second_addresses()
    {
        _content.With(
            "Interface/Common/Kit/tick.svg",
            """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 30 20"><rect width="30" height="20"/></svg>""")
            .With("Interface/Common/Kit/Row.xml", """<component size="400,90.5"/>""")
            .With("Interface/Shop/Old.links.json", """{"./done": "../Common/Kit/tick"}""");
        var store = _content.Build();
        Assert.Equal("Row\tNode\t400\t90.5\ntick\tPicture\t30\t20\n", store.ReadText("Interface/Common/Kit_package.bytes"));
        // The link is listed in the folder of its own file, with the kind and size of the picture
        // it leads to.
        Assert.Equal("done\tPicture\t30\t20\n", store.ReadText("Interface/Shop_package.bytes"));
        Assert.Equal(30, store.Picture("Interface/Shop/done")!.Box.Width);
        // Both sides of a link are resolved from the folder of the links file, which is why the
        // message names the full address.
        _content.With("Interface/Shop/Old.links.json", "{\n\"./done\": \"./nothing\"}");
        Assert.Equal(["Interface/Shop/Old.links.json(2): there is nothing at 'Interface/Shop/nothing'"], _content.Errors());
    }

    [Fact]
    public void Only_what_has_changed_is_built_and_what_is_gone_is_removed()
    {
        _content.With("a.txt", "1").With("b.txt", "2").With("c.xml", "<c/>").Build();
        Assert.Equal(3, _content.Built);
        _content.With("b.txt", "3").Delete("a.txt");
        var store = _content.Build();
        // Only b is built again, a is gone from the store, and b and c are the two entries left.
        Assert.Equal((1, "3", false, 2), (_content.Built, store.ReadText("b"), store.Exists("a"), store.Entries.Count));
        _content.Build();
        Assert.Equal(0, _content.Built);
    }

    [Fact]
    public void A_damaged_file_counts_as_absent_and_is_built_anew()
    {
        var store = _content.With("a.txt", "waffles").With("b.txt", "juice").Build();
        // This shortens the built file in the output and leaves the source a.txt alone. The next
        // build must therefore look at its own output as well, or it would find nothing to do.
        File.WriteAllText(Path.Combine(store.Folder, "a.text"), "waffle");
        Assert.Equal((null, "juice"), (store.ReadText("a"), store.ReadText("b")));
        Assert.Equal("waffles", _content.Build().ReadText("a"));
        Assert.Equal(1, _content.Built);
    }
}
