/*
 * Freezes the victim's work tables through a WorktableFreeze buff and shows ice for about as long.
 * The sealed classes load the monster through CreateSnowMonster in PreLoadEffect, which has to
 * finish before ShowEffect uses Monster. ShowEffect then lets the breath out and runs the buff
 * message and the ice together. Freeze is the shared life of one piece of ice, used for the chef
 * and, in one subclass, for the tables.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>A snow monster blows its frost at the other side, whose work tables then stand still for a while.</summary>
public abstract class SnowMonsterEffect : AttackEffect
{
    protected const string Folder = Prefabs + "SnowMonster/";

    Graph _hudIce = null!;

    protected SceneObject Monster { get; private set; } = null!;

    /// <summary>Seconds.</summary>
    float FreezeTime => CardEntry.Params[0];

    protected async Task CreateSnowMonster(float scale)
    {
        _hudIce = AddGraph(default, visible: false);
        await _hudIce.Load(Folder + "HudIceEffect.prefab");
        Monster = await GraphEffect.Load(Folder + "SnowMonsterEffect.prefab", scale);
    }

    protected override async Task ShowEffect()
    {
        ShowSnowMonster();
        await Delay(0.85f);
        Monster.Part("Breath").IsActive = true;
        PlaySound(SoundEffect.SkillSnowMonster2);
        await Task.WhenAll(SendFreezeMessage(delay: 0.2f), ShowIce());
    }

    protected abstract void Enter();

    /// <summary>
    /// Without a chef on display there is no ice to wait for, and the show ends with the freeze
    /// message.
    /// </summary>
    protected virtual Task ShowIce() => Display.PutOnChef(_hudIce, VictimType) ? Freeze(_hudIce) : Task.CompletedTask;

    protected async Task Freeze(Graph holder)
    {
        var ice = holder.Reveal();
        ice.Animator().PlaySkeletalClip("show", isLoop: false, "idle", isNextLoop: true);
        // The ice starts 0.2 s before the buff is sent. With a FreezeTime of 5 it begins to fade
        // at 4.8 s and is done at 5.3 s, around the buff's end at 5.2 s.
        await Delay(FreezeTime - 0.2f);
        ice.Play("fade");
        foreach (var glints in ice.GetAll<Particles>()) glints.Stop();
        await Delay(0.5f);
    }

    void ShowSnowMonster()
    {
        ShowHighlightObject(Display.Chefs, isBeforeEffect: true);
        ShowBlackMask();
        Enter();
        Monster.Play("idle");
        foreach (var stamp in new[] { 0.6f, 0.75f, 0.9f }) PlaySound(SoundEffect.SkillSnowMonster1, stamp);
        // Not awaited, so the breath starts under the curtain; CardEffect waits for the curtain's
        // end before the effect is disposed.
        _ = HideBlackMask(1.9f);
    }

    async Task SendFreezeMessage(float delay)
    {
        await Delay(delay);
        SendSkillPreparationStageEndMessage();
        LevelEventDefine.AddBuff.SendEventMessage(VictimType, CardEntry.Id, BuffType.WorktableFreeze, 0, FreezeTime);
    }
}

public sealed class SelfReleasedSnowMonsterEffect : SnowMonsterEffect
{
    protected override float Height => 350;

    protected override async Task PreLoadEffect()
    {
        await CreateSnowMonster(50);
        var breath = Monster.Part("Breath");   // a short one, up at the opponent's chef
        // Breath is switched on only in ShowEffect, so its particles must be searched for even
        // while inactive.
        foreach (var frost in breath.GetAll<Particles>(evenInactive: true))
        {
            frost.Direction = 55;
            frost.Speed *= 0.4f;
        }
    }

    protected override void Enter() => FlyToOpponent(lift: 80);
}

public sealed class OpponentReleasedSnowMonsterEffect : SnowMonsterEffect
{
    const float TablesFromBelow = 600;

    Graph _worktableIce = null!;

    protected override float Height => 400;

    protected override Task PreLoadEffect()
    {
        // On a screen 200 units taller this place moves down by only 100, in step with the centred
        // kitchen.
        _worktableIce = AddGraph(Display.Tables(TablesFromBelow), visible: false);
        return Task.WhenAll(CreateSnowMonster(100), _worktableIce.Load(Folder + "WorktableIceEffect.prefab"));
    }

    protected override void Enter() => GraphEffect.Visible = true;

    protected override Task ShowIce() => Task.WhenAll(Freeze(_worktableIce), base.ShowIce());
}
