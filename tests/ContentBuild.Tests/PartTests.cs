/*
 * Checks that a slip in a scene, a figure or a screen is reported with its file and line. Three
 * sound files are written for each case; the test first proves them free of faults, then replaces
 * one piece of text and reads the first message. The line numbers in the cases count from the
 * first line of the constants below, so a line added there shifts them.
 */
namespace Torvik.Quenbar.ContentBuild.Tests;

public sealed class PartTests : IDisposable
{
    const string Lamp = """
        <object name="Lamp">
          <object name="Bulb" at="0,2"><Sprite order="3"/></object>
          <RestaurantBackgroundManager bgSprite="Bulb"/>
        </object>
        """;

    const string Swing = """
        <figure>
          <part name="shade" src="./shade"/>
          <part name="cord" src="./cord" follow="shade"/>
          <clip name="Swing" length="2"><turn of="shade" wave="5"/></clip>
        </figure>
        """;

    const string Sign = """
        <component size="300,100">
          <controller name="Mood" pages="Calm,Busy"/>
          <text name="Words" style="body" size="300,100" breaks="true"><when page="Mood:Busy" color="#ff0000"/></text>
          <transition name="Bump"><scale of="Words" to="1.2" for="0.1"/></transition>
        </component>
        """;

    /// <summary>
    /// Built anew for each case, because the framework makes one object per row of data. A slip
    /// thus never reaches the next case.
    /// </summary>
    readonly ContentFolder _content = new ContentFolder().With("A/Lamp.prefab.xml", Lamp)
        .With("A/Lamp.figure.xml", Swing)
        .With("Interface/Signs/Sign.xml", Sign);

    public void Dispose() => _content.Dispose();

    /// <summary>One slip in a file that is sound without it, its line, and the words that lead to it.</summary>
    [Theory]
    [InlineData("A/Lamp.prefab.xml", "order=\"3\"", "ordre=\"3\"", 2, "Sprite has no 'ordre'")]
    [InlineData("A/Lamp.prefab.xml", "order=\"3\"", "order=\"top\"", 2, "'top' is not a whole number")]
    [InlineData("A/Lamp.prefab.xml", "<Sprite ", "<Sprote ", 2, "no component 'Sprote'")]
    [InlineData("A/Lamp.prefab.xml", "\"Bulb\"/>", "\"Bulp\"/>", 3, "no object 'Bulp'")]
    [InlineData("A/Lamp.figure.xml", "follow=\"shade\"", "follow=\"shadow\"", 3, "no part 'shadow'")]
    [InlineData("A/Lamp.figure.xml", "wave=\"5\"", "weave=\"5\"", 4, "no 'weave'")]
    [InlineData("Interface/Signs/Sign.xml", "breaks=\"true\"", "breaks=\"yes\"", 3, "'yes' is not true or false")]
    [InlineData("Interface/Signs/Sign.xml", "Mood:Busy", "Mood:Bussy", 3, "no page 'Bussy'")]
    [InlineData("Interface/Signs/Sign.xml", "color=\"#ff0000\"", "colour=\"#ff0000\"", 3, "Text has no 'colour'")]
    [InlineData("Interface/Signs/Sign.xml", "size=\"300,100\">", "class=\"CommonTipsComponent\">", 1, "CommonTipsComponent needs")]
    [InlineData("Interface/Signs/Sign.xml", "of=\"Words\"", "of=\"Word\"", 4, "no 'Word' to move")]
    [InlineData("A/Lamp.figure.xml", "</figure>", "<clip name=\"Swing\"/></figure>", 5, "another clip 'Swing'")]
    [InlineData("Interface/Signs/Sign.xml", "</component>", "<transition name=\"Bump\"/></component>", 5, "another transition 'Bump'")]
    public void A_slip_in_a_scene_a_figure_or_a_screen_is_found_with_its_line(string file, string text, string slip, int line, string fault)
    {
        // Proves that the fault found below comes from the slip and was not there before.
        Assert.Empty(_content.PartFaults());
        _content.Replace(file, text, slip);
        // Only the first message counts, since one slip may lead to more. If there is none, the
        // index throws and the case fails.
        var found = _content.PartFaults()[0];
        Assert.StartsWith($"{file}({line}): ", found, StringComparison.Ordinal);
        Assert.Contains(fault, found, StringComparison.Ordinal);
    }
}
