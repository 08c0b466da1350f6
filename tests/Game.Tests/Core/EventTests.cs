/*
 * Checks the order, nesting and removal of event listeners, and that each message class puts its
 * arguments in the right fields. Two groups, a window and a level, write into one shared list,
 * which therefore shows the order across groups. Messages are delivered before the send returns,
 * so the tests read the list at once without running the game.
 */
using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Tests.Core;

public sealed class EventTests : IDisposable
{
    readonly CoreRig _rig = new();
    readonly List<string> _heard = [];
    readonly EventGroup _window = new();
    readonly EventGroup _level = new();

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void The_newest_listener_hears_first_and_all_have_heard_when_the_send_returns()
    {
        _window.Listen<GeneralEventDefine.UnlockEntry>(message => _heard.Add("window " + message.Id));
        _level.Listen<GeneralEventDefine.UnlockEntry>(message => _heard.Add("level " + message.Id));
        GeneralEventDefine.UnlockEntry.SendEventMessage(7);
        UserEventDefine.CardCountChanged.SendEventMessage(8);   // nobody listens, though it looks alike
        Assert.Equal(["level 7", "window 7"], _heard);
    }

    [Fact]
    public void A_message_sent_while_hearing_another_is_heard_by_all_first()
    {
        _window.Listen<SceneEventDefine.JumpScene>(_ => _heard.Add("jump"));
        _window.Listen<SceneEventDefine.SceneLoadCompleted>(_ => _heard.Add("loaded"));
        // This is the newest listener for the jump, so it hears first, and its own send is
        // finished before the window hears the jump. That puts "loaded" ahead of "jump".
        _level.Listen<SceneEventDefine.JumpScene>(_ => SceneEventDefine.SceneLoadCompleted.SendEventMessage("Main"));
        SceneEventDefine.JumpScene.SendEventMessage("Main");
        Assert.Equal(["loaded", "jump"], _heard);
    }

    [Fact]
    public void Who_listens_twice_hears_once_and_who_stopped_hears_nothing()
    {
        void Hear(IEventMessage message) => _heard.Add(message.GetType().Name);
        _window.AddListener<ApplicationEventDefine.ApplicationQuit>(Hear);
        // Adding the same handler again for the same message is ignored apart from a log line, so
        // one quit is heard once.
        _window.AddListener<ApplicationEventDefine.ApplicationQuit>(Hear);
        _window.AddListener<ApplicationEventDefine.ApplicationFocus>(Hear);
        ApplicationEventDefine.ApplicationQuit.SendEventMessage();
        Assert.Equal(["ApplicationQuit"], _heard);
        Assert.True(_rig.Logged("already"));
        _window.RemoveAllListener();
        ApplicationEventDefine.ApplicationQuit.SendEventMessage();
        ApplicationEventDefine.ApplicationFocus.SendEventMessage(true);
        Assert.Single(_heard);
    }

    [Fact]
    public void Every_message_arrives_with_what_was_said_in_its_place()
    {
        // Reflection finds the message classes, so a new one is covered without a change here.
        // Each needs a single SendEventMessage, and its first public constructor must have a
        // parameter named like each argument, ignoring case.
        foreach (var type in typeof(UserEventDefine).Assembly.GetTypes()
            .Where(type => type.IsAssignableTo(typeof(IEventMessage)) && type.IsClass))
        {
            var send = type.GetMethod("SendEventMessage")!;
            var said = send.GetParameters();
            var fields = type.GetConstructors()[0].GetParameters();
            Assert.All(said, argument =>
                Assert.Contains(fields, field => field.Name!.Equals(argument.Name, StringComparison.OrdinalIgnoreCase)));
        }
        UserEventDefine.UsedCard? used = null;
        _level.Listen<UserEventDefine.UsedCard>(message => used = message);
        // The count is sent last but is the second value of the message, so passing the arguments
        // on by position would not do.
        UserEventDefine.UsedCard.SendEventMessage(41001001, "PreparationWindow", 2);
        Assert.Equal(new(41001001, 2, "PreparationWindow"), used);
    }
}
