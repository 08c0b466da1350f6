/*
 * Fills a scrolling list with a legal text, one item for each line of a text asset. The opening
 * data picks the document, which decides both the title and the file name.
 */
using Torvik.Quenbar.GameSetting.Model;

namespace Torvik.Quenbar.Main;

/// <param name="Type">Anything but the privacy policy means the terms of service.</param>
public sealed record PrivacyPolicyWindowData(EWebType Type);

/// <summary>The privacy policy or the terms of service, in the player's language or else in English.</summary>
public sealed class PrivacyPolicyWindow : UIWindowView, IClosableWindow
{
    const string Folder = "Assets/Game/PrivacyPolicy/";
    const float BlankLine = 16;

    [Child] readonly List _scrollView = null!;
    [Child("ScrollView/Title/Text")] readonly Text _title = null!;
    [Child] readonly Button _btnClose = null!;

    public override async Task Initialize<T>(T data)
    {
        // Missing data counts as the terms too, since null never equals the privacy type.
        var isPrivacy = DataAs<PrivacyPolicyWindowData>(data)?.Type == EWebType.EWT_PrivacyPolicy;
        _btnClose.Click.Add(CloseWindow);
        _title.Value = Game.Current.Localise(isPrivacy ? "PRIVACY_TERMS_2" : "PRIVACY_TERMS_3");
        var address = AddressIn(GameSave.Current.Get<GameSettingProfile>().GetLanguageType());
        if (!AssetsManager.CheckAssetExist(address)) address = AddressIn(LanguageType.English);
        // A load that gives null becomes an empty text, which splits into one blank row.
        foreach (var line in (await AssetsManager.Instance.LoadAssetAsync<string>(address) ?? "").Split("\r\n"))
        {
            var item = _scrollView.AddItem()!;
            var text = item.Child<Text>("Text")!;
            text.Value = line;
            // The text has to be set before its height is measured.
            item.Height = text.Height = line.Length == 0 ? BlankLine : text.TextHeight;
        }

        // Files are found by the enum's number, so renumbering LanguageType would break the
        // lookup.
        string AddressIn(LanguageType language) => $"{Folder}{(isPrivacy ? "PrivacyPolicy" : "TermsOfService")}_{(int)language}.txt";
    }

    public void CloseWindow() => Close();
}
