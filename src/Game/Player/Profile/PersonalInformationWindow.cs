using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Player.Profile;

public sealed class PersonalInformationWindowData
{
    public bool IsSelf;

    /// <summary>A tap on the own portrait opens the change window.</summary>
    public bool IsCanEdit;

    /// <summary>Another player's career; without it all numbers are 0.</summary>
    public UserStats? UserStats;

    /// <summary>Needed for another player's card.</summary>
    public UserProfile? UserProfile;
}

/// <summary>One number of a career.</summary>
/// <param name="IconUrl">The icon's name inside the window's package.</param>
public sealed record CareerEntry(string EntryName, string IconUrl, int Value, bool IsShort);

/// <summary>A player's card: the own one from the save, another one from what the server has sent.</summary>
public sealed class PersonalInformationWindow : UIWindowView, IClosableWindow
{
    public const string Package = "ui://PersonalInformationPackage/";

    const int LongRows = 2;

    static readonly (string Key, Func<PlayerCareerData, int> Own, Func<UserStats, int> Other)[] Career =
    [
        ("PERSONAL_INFORMATION_HIGHEST_TROPHIES", HighestTrophies, other => other.HighestTrophy),
        ("PERSONAL_INFORMATION_GAMES_WON", own => own.TotalWin, other => other.GameWon),
        ("PERSONAL_INFORMATION_STARS_EARNED", own => own.StarCnt, other => other.Star),
        ("PERSONAL_INFORMATION_CURRENT_WIN_STREAK", own => own.CurWinningStreak, other => other.CurrentWinStreak),
        ("PERSONAL_INFORMATION_LONGEST_WIN_STREAK", own => own.MaxWinningStreak, other => other.LongestWinStreak),
        ("PERSONAL_INFORMATION_LEVEL_PROGRESS", own => own.MaxLevel, other => other.CurrentLevel),
        ("PERSONAL_INFORMATION_GAMES_PLAYED", own => own.TotalPlay, other => other.GamePlayed),
        ("PERSONAL_INFORMATION_HIGHEST_COMBO", own => own.MaxCombo, other => other.MaxCombo),
    ];

    [Child] readonly PersonalInformationBaseInfo _compBaseInfo = null!;
    [Child] readonly List _listInfo = null!;
    [Child] readonly Button _btnBack = null!;

    PersonalInformationWindowData _data = null!;

    /// <summary>The player's own card, ready to be changed.</summary>
    public static Task OpenOwn() =>
        UISystem.Current.Open<PersonalInformationWindow, PersonalInformationWindowData>(new() { IsSelf = true, IsCanEdit = true });

    public override Task Initialize<T>(T data)
    {
        _data = DataAs<PersonalInformationWindowData>(data) ?? throw new ArgumentException("Whose card is it?", nameof(data));
        _btnBack.Click.Add(CloseWindow);
        _compBaseInfo.Initialize(_data.IsSelf, _data.IsCanEdit, _data.UserProfile);
        for (var type = PlayerCareerType.MaxCup; type <= PlayerCareerType.MaxCombo; type++)
        {
            var entry = GetPlayerCareerEntry(type);
            var item = _listInfo.AddItem(Package + (entry.IsShort ? "CompEntryShortItem" : "CompEntryLongItem"));
            ((PersonalInformationEntryItem)item!).SetData(entry);
        }
        return Task.CompletedTask;
    }

    /// <summary>The career hears only of changes: not of a new player's trophies, nor of those of a raised save.</summary>
    static int HighestTrophies(PlayerCareerData own) => Math.Max(own.MaxCup, GameSave.Current.Get<PlayerGrowthProfile>().Exp);

    public CareerEntry GetPlayerCareerEntry(PlayerCareerType type)
    {
        var row = (int)type;
        var (key, own, other) = Career[row];
        var value = _data.IsSelf ? own(GameSave.Current.Get<PlayerBehaviorProfile>().CareerData) : other(_data.UserStats ?? new());
        return new(StringUtils.GetLocalizedString(key) ?? "", $"ico_0{row + 1}", value, row >= LongRows);
    }

    public void CloseWindow() => Close();
}

/// <summary>A tile with one number of the career.</summary>
public abstract class PersonalInformationEntryItem : AbstractUIComponent
{
    [Child] readonly Text _textEntry = null!;
    [Child] readonly Text _textScore = null!;
    [Child] readonly Loader _loaderIcon = null!;

    public void SetData(CareerEntry entry)
    {
        _textEntry.Value = entry.EntryName;
        _textScore.Value = $"{entry.Value}";
        _loaderIcon.Url = PersonalInformationWindow.Package + entry.IconUrl;
    }
}

public sealed class PersonalInformationEntryLongItem : PersonalInformationEntryItem;

public sealed class PersonalInformationEntryShortItem : PersonalInformationEntryItem;
