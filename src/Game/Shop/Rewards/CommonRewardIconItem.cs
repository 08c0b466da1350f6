using System.Globalization;

namespace Torvik.Quenbar.Shop.Rewards;

/// <summary>What a reward icon shows.</summary>
public sealed class CommonRewardIconData(
    int id = 0, int amount = -1, string specifiedText = "", bool forceShowCountTextField = false, bool useSkeletalIcon = false)
{
    /// <summary>0 when the icon came from an address.</summary>
    public int Id = id;

    /// <summary>-1 when no number is wanted.</summary>
    public int Amount = amount;

    /// <summary>Shown instead of the number.</summary>
    public string SpecifiedText = specifiedText;

    /// <summary>Only carried: the number is shown whenever a text is attached.</summary>
    public bool ForceShowCountTextField = forceShowCountTextField;

    /// <summary>The item's moving icon is shown if it has one.</summary>
    public bool UseSkeletalIcon = useSkeletalIcon;

    ItemEntry? _itemEntry;

    public ItemEntry? ItemEntry
    {
        get => _itemEntry ??= GameConfig.Current.QueryById(Id) as ItemEntry;
        set => _itemEntry = value;
    }
}

/// <summary>One reward: a picture or a thing of the world, and its number in a text that the owner attaches.</summary>
public sealed class CommonRewardIconItem : AbstractUIComponent
{
    const float SkeletalScale = 0.6f;

    CommonRewardIconData _data = new();
    Text? _textCount;

    [Child] readonly Loader _loaderIcon = null!;
    [Child] readonly Graph _graphIcon = null!;

    public Loader LoaderIcon => _loaderIcon;

    public ItemEntry? ItemEntry => _data.ItemEntry;

    public RewardItem RewardItem => new(_data.Id, _data.Amount);

    public void SetCountText(Text? textCount) => _textCount = textCount;

    public void SetData(
        RewardItem rewardItem, string specifiedText = "", bool forceShowCountTextField = false, bool useSkeletalIcon = false) =>
        SetData(rewardItem.Id, rewardItem.Amount, specifiedText, forceShowCountTextField, useSkeletalIcon);

    public void SetData(
        int id, int amount, string specifiedText = "", bool forceShowCountTextField = false, bool useSkeletalIcon = false) =>
        SetData(new CommonRewardIconData(id, amount, specifiedText, forceShowCountTextField, useSkeletalIcon));

    /// <exception cref="ArgumentException">The id is no item; nothing is shown then.</exception>
    public void SetData(CommonRewardIconData data)
    {
        Hide();
        _data = data;
        _loaderIcon.Url = (data.ItemEntry ?? throw new ArgumentException($"There is no item {data.Id}")).IconUrl;
        ShowPicture();
        if (!data.UseSkeletalIcon || SkeletalIconHelper.SetSkeletalIcon(_graphIcon, data.Id, SkeletalScale) == null) return;
        _loaderIcon.Visible = false;
        _graphIcon.Visible = true;
    }

    public void SetData(Art texture, int amount, string specifiedText)
    {
        SetData("", amount, specifiedText);
        _loaderIcon.Art = texture;
    }

    public void SetData(string url, int amount, string specifiedText)
    {
        Hide();
        _data = new(0, amount, specifiedText);
        _loaderIcon.Url = url;
        ShowPicture();
    }

    /// <summary>Shows a thing of the world, without a number.</summary>
    public async Task<SceneObject?> SetData(string templatePath, float scale)
    {
        Hide();
        var thing = await UiToolkitUtils.CreateObjectToGraph(templatePath, _graphIcon, scale);
        _graphIcon.Visible = true;
        return thing;
    }

    void Hide()
    {
        _loaderIcon.Visible = _graphIcon.Visible = false;
        _loaderIcon.Url = "";
        _loaderIcon.Art = null;
        if (_textCount != null) _textCount.Visible = false;
    }

    void ShowPicture()
    {
        _loaderIcon.Visible = true;
        if (_textCount == null) return;
        _textCount.Value = _data.SpecifiedText.Length > 0 ? _data.SpecifiedText : _data.Amount >= 1 ? Number(_data.Amount) : "";
        _textCount.Visible = true;
    }

    /// <param name="duration">Seconds of counting; 0 writes the number at once.</param>
    /// <param name="color">A text with {0} for the number, such as a mark for its colour.</param>
    public void ChangeAmount(int targetAmount, float duration, string color = "")
    {
        if (_textCount is not { } text) return;
        var start = _data.Amount;
        _data.Amount = targetAmount;
        Game.Current.Tweens.Kill(text);
        void Write(int amount) =>
            text.Value = color.Length == 0 ? Number(amount) : string.Format(CultureInfo.InvariantCulture, color, Number(amount));
        if (duration <= 0) Write(targetAmount);
        else
            Tween.Value((float)start, targetAmount, duration, value => Write((int)value))
                .SetEase(Ease.Linear)
                .SetTarget(text)
                .OnComplete(() => Write(targetAmount));
    }

    static string Number(int amount) => $"x{amount}";
}
