using Torvik.Quenbar.Restaurant.Cards;

namespace Torvik.Quenbar.EventDefine;

// What card effects ask of the layer that they play on.
public static partial class LevelEventDefine
{
    public sealed record ShowCardEffectBlackCurtain(CardEffect CardEffect) : IEventMessage
    {
        public static void SendEventMessage(CardEffect cardEffect) => Events.Send(new ShowCardEffectBlackCurtain(cardEffect));
    }

    /// <summary>The call tells, before this returns, whether the curtain fades out altogether.</summary>
    public sealed record HideCardEffectBlackCurtain(CardEffect CardEffect, Action<bool>? CallBack) : IEventMessage
    {
        public static void SendEventMessage(CardEffect cardEffect, Action<bool>? callBack) =>
            Events.Send(new HideCardEffectBlackCurtain(cardEffect, callBack));
    }

    public sealed record RestoreHighlightObject(CardEffect CardEffect, UIObject HighlightObject) : IEventMessage
    {
        public static void SendEventMessage(CardEffect cardEffect, UIObject highlightObject) =>
            Events.Send(new RestoreHighlightObject(cardEffect, highlightObject));
    }
}
