/*
 * Shows a robot that strikes its side's kitchen with lightning, then sends the speed buff and lets
 * a glow run for as long as the buff lasts. The base class holds the timeline and the chef's glow;
 * the subclasses decide where the lightning strikes, and the player's also lights the work tables.
 * Graphs are loaded hidden beforehand and revealed at their moment, so preloading must be finished
 * before ShowEffect runs.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>A robot charges its side's kitchen with lightning, which then cooks faster for a while.</summary>
public abstract class EquipmentEnhancementEffect : CardEffect
{
    protected const string Folder = Prefabs + "EquipmentEnhancement/";

    SceneObject _robotEffect = null!;
    Graph _roleGlow = null!;

    /// <summary>Seconds.</summary>
    protected float EquipmentEnhancementDuration => CardEntry.Params[0];

    /// <summary>Percent of the cooking time that is saved.</summary>
    float EquipmentEnhancementValue => CardEntry.Params[1];

    protected async Task CreateRobotEffect(float scale)
    {
        // Its position does not matter yet, because PutOnChef places it just before it is
        // revealed.
        _roleGlow = AddGraph(default, visible: false);
        await _roleGlow.Load(Folder + "RoleEnhancementEffect.prefab");
        _robotEffect = await GraphEffect.Load(Folder + "EnhancementRobot.prefab", scale);
    }

    protected override async Task ShowEffect()
    {
        ShowEnhancementRobot();
        await Delay(0.95f);
        ShowLightingEffect();
        PlaySound(SoundEffect.SkillEquipmentEnhancement2);
        await Delay(0.35f);
        // The buff goes out 0.95 + 0.35 = 1.3 seconds in, right before the glow begins, so that
        // both cover the same span. With a duration of 8 the glow starts to fade at 9.3 seconds.
        SendSpeedUpMessage();
        await ShowEquipmentEnhancement();
    }

    protected abstract void ShowLightingEffect();

    /// <summary>
    /// When the chef cannot be given the glow, this part ends at once, although the buff has been
    /// sent.
    /// </summary>
    protected virtual Task ShowEquipmentEnhancement() =>
        Display.PutOnChef(_roleGlow, ReleaserType) ? Glow(_roleGlow) : Task.CompletedTask;

    /// <summary>For as long as the kitchen is fast.</summary>
    protected async Task Glow(Graph glow)
    {
        glow.Reveal().Play("idle", isLoop: true);
        await Delay(EquipmentEnhancementDuration);
        _ = glow.FadeTo(0, 0.2f);
    }

    void ShowEnhancementRobot()
    {
        ShowHighlightObject(Display.Chefs, isBeforeEffect: true);
        ShowBlackMask();
        GraphEffect.Visible = true;
        _robotEffect.Play("idle");
        PlaySound(SoundEffect.SkillEquipmentEnhancement1);
        // Not awaited, so the lightning and the buff keep their own times while the curtain is
        // still down.
        _ = HideBlackMask(2.05f);
    }

    void SendSpeedUpMessage()
    {
        SendSkillPreparationStageEndMessage(EquipmentEnhancementDuration);
        LevelEventDefine.AddBuff.SendEventMessage(
            ReleaserType, CardEntry.Id, BuffType.WorktableSpeedUp, EquipmentEnhancementValue, EquipmentEnhancementDuration);
    }
}

public sealed class SelfReleasedEquipmentEnhancementEffect : EquipmentEnhancementEffect
{
    const float TablesFromBelow = 670;

    Graph _worktableLightning = null!;
    Graph _worktableGlow = null!;

    protected override void InitRootSizeAndPosition() => GraphEffect.Position = new(Content.Width / 2, 300);

    protected override Task PreLoadEffect()
    {
        // Reads the robot's position, so InitRootSizeAndPosition has to run before this.
        _worktableLightning = AddGraph(GraphEffect.Position, visible: false);
        _worktableGlow = AddGraph(Display.Tables(TablesFromBelow), visible: false);
        return Task.WhenAll(
            CreateRobotEffect(100),
            _worktableLightning.Load(Folder + "WorktableEnhancementLightning.prefab"),
            _worktableGlow.Load(Folder + "WorktableEnhancementEffect.prefab"));
    }

    protected override void ShowLightingEffect() => _worktableLightning.Reveal().Play("idle");

    /// <summary>
    /// The tables glow for the full duration even if the chef gets no glow, and the effect ends
    /// when both are done.
    /// </summary>
    protected override Task ShowEquipmentEnhancement() => Task.WhenAll(Glow(_worktableGlow), base.ShowEquipmentEnhancement());
}

public sealed class OpponentReleasedEquipmentEnhancementEffect : EquipmentEnhancementEffect
{
    Graph _roleLightning = null!;

    protected override CardSpot Spot => CardSpot.Small(GraphEffect.Position);

    protected override void InitRootSizeAndPosition() => GraphEffect.Position = new(Content.Width * 0.75f, 240);

    protected override Task PreLoadEffect()
    {
        _roleLightning = AddGraph(GraphEffect.Position, visible: false);
        // Half the scale of the player's robot, matching the small spotlight above.
        return Task.WhenAll(CreateRobotEffect(50), _roleLightning.Load(Folder + "RoleEnhancementLightning.prefab"));
    }

    protected override void ShowLightingEffect()
    {
        // Moved to the chef before it is revealed, so that the lightning does not flash at the
        // robot first. The result is not checked, and the lightning plays either way.
        Display.PutOnChef(_roleLightning, ReleaserType);
        _roleLightning.Reveal().Play("idle");
    }
}
