/*
 * Shows both chefs with their results once a duel is over. InitializeUI prepares the two sides
 * together and picks the layout page, and PlayAnimation then makes the whole visible with a voice
 * and a transition. Each side chooses its own page and role clip from the duel's runtime data,
 * which must therefore exist before InitializeUI is called.
 */
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Duel;

/// <summary>Both chefs after the duel: the player on the left, the opponent on the right.</summary>
public sealed class RestaurantPvpResultPlayerInfoContent : UIComponent
{
    [Child("CompSelfInfo")] readonly RestaurantPvpResultPlayerInfo _selfInfo = null!;
    [Child("CompOpponentInfo")] readonly RestaurantPvpResultPlayerInfo _opponentInfo = null!;
    [Child("Result")] readonly Controller _resultController = null!;
    [Child("Show")] readonly Transition _showAnim = null!;

    bool _isWin;

    public async Task InitializeUI(RestaurantPvpResult result)
    {
        _isWin = result == RestaurantPvpResult.Win;
        await Task.WhenAll(_selfInfo.Initialize(isSelf: true, isLeft: true), _opponentInfo.Initialize(isSelf: false, isLeft: false));
        // The enum name is the page name, so renaming a result value means renaming the page in
        // the layout too.
        _resultController.Page = $"{result}";
    }

    public Task PlayAnimation()
    {
        Visible = true;
        SEManager.Instance.Play(_isWin ? SoundEffect.PvpWinVoice : SoundEffect.PvpFailVoice);
        return _showAnim.PlayAsync();
    }

    public void ShowEmojiBubble(int emojiId, bool isSelf) => (isSelf ? _selfInfo : _opponentInfo).ShowEmojiBubble(emojiId);

    public void ImmediatelyHideEmoji()
    {
        _selfInfo.ImmediatelyHideEmoji();
        _opponentInfo.ImmediatelyHideEmoji();
    }
}

/// <summary>One side with the look of its own result.</summary>
public sealed class RestaurantPvpResultPlayerInfo : RestaurantPvpPlayerInfo
{
    [Child("Result")] readonly Controller _resultController = null!;

    public override async Task Initialize(bool isSelf, bool isLeft)
    {
        await base.Initialize(isSelf, isLeft);
        var duel = RestaurantPvpManager.Instance.RuntimeData!;
        // Each side asks for its own result, so one can cheer while the other is sad.
        var result = isSelf ? duel.PKResult : duel.QueryOpponentResult();
        _resultController.Page = $"{result}";
        // A tie keeps whatever clip the base set up.
        if (result == RestaurantPvpResult.Tie) return;
        CompRole.PlayRoleClip(result == RestaurantPvpResult.Win ? "Veryhappy" : CompRole.SadClip, isLoop: true);
    }
}
