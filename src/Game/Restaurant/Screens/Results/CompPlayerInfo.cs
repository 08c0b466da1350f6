using System.Globalization;
using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>The player's chef, glad or sad, and the card that went along.</summary>
public sealed class CompPlayerBaseInfo : AbstractUIComponent
{
    const float RoleScale = 0.8f;
    const float FadeTime = 0.2f;

    [Child] readonly Loader _loaderCard = null!;
    [Child] readonly Text _textPlayerName = null!;
    [Child("Stand/CompRole")] readonly CommonRoleItem _roleItem = null!;

    bool _isWin;

    public async Task Initialize(bool isWin)
    {
        _isWin = isWin;
        _textPlayerName.Value = GameSave.Current.Get<PlayerProfile>().PlayerName;
        var card = GameSave.Current.Get<PersistenceProfile>().GetCurSelectCards().FirstOrDefault();
        (_loaderCard.Visible, _loaderCard.Url) = (card != null, card?.IconUrl ?? "");
        await _roleItem.SetScale(RoleScale).SetRoleToward(RoleToward.Right).CreateSelfRole();
        _roleItem.SetRoleAlpha(0);
    }

    public void ShowRoleSpine() => Start(async () =>
    {
        _roleItem.FadeRole(1, FadeTime);
        await Clock.Game.Delay(FadeTime, this);
        _roleItem.PlayRoleClip(_isWin ? "Veryhappy" : _roleItem.SadClip, isLoop: true);
    });
}

/// <summary>What the player reached in a won level.</summary>
public sealed class CompPlayerGameInfoContent : AbstractUIComponent
{
    [Child("CompPlayerInfo")] readonly CompPlayerBaseInfo _compPlayerBaseInfo = null!;
    [Child] readonly Text _textGoal = null!;
    [Child] readonly Loader _loaderGoal = null!;

    public Task Initialize()
    {
        var level = LevelManager.Instance;
        _loaderGoal.Url = (level?.LevelGoal ?? LevelGoal.Undefined).IconUrl();
        _textGoal.Value = (level?.LevelGoalReached ?? 0).ToString(CultureInfo.InvariantCulture);
        return _compPlayerBaseInfo.Initialize(isWin: true);
    }

    public void ShowRoleSpine() => _compPlayerBaseInfo.ShowRoleSpine();
}

/// <summary>What was missing in a lost level, and which rule was broken.</summary>
public sealed class CompPlayerFailGameInfoContent : AbstractUIComponent
{
    [Child("CompPlayerInfo")] readonly CompPlayerBaseInfo _compPlayerBaseInfo = null!;
    [Child] readonly List _listFailReason = null!;
    [Child] readonly CompScoreDetailContent _compScoreDetailContent = null!;
    [Child] readonly Controller _detail = null!;

    public Task Initialize()
    {
        _detail.Page = ResultParts.DetailPage;
        _listFailReason.ReturnAll();
        if (LevelManager.Instance is { } level)
        {
            CreateLevelGoal(level);
            if (level.Result.BrokenLimit() is { } broken) Add("Limit", broken.IconUrl());
        }
        _compScoreDetailContent.Initialize();
        return _compPlayerBaseInfo.Initialize(isWin: false);
    }

    void CreateLevelGoal(LevelManager level)
    {
        var (reached, wanted) = (level.LevelGoalReached, level.LevelInfo.LevelScore.FirstOrDefault());
        Add("Goal", level.LevelGoal.IconUrl()).Value = reached < wanted
            ? $"[color=#EB2626]{reached}[/color]/{wanted}"
            : $"{reached}/{wanted}";
    }

    Text Add(string type, string icon)
    {
        var item = _listFailReason.AddItem()!;
        item.Controller("Type")!.Page = type;
        item.Child<Loader>("LoaderIcon")!.Url = icon;
        return item.Child<Text>("TextGoal")!;
    }

    public void ShowRoleSpine() => _compPlayerBaseInfo.ShowRoleSpine();
}
