namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>The way of one visit: from an end of the street to the seat, and on to the other end. Lengths are world units.</summary>
sealed class CustomerWalk(SceneObject guest, Figure body, Vector2 entry, float seatX, float exitX)
{
    const float BobSpeed = 10;
    const float BobHeight = 0.1f;
    const float TimeVariance = 0.05f;

    /// <summary>Steps are played on top of the mood.</summary>
    const int StepsTrack = 1;

    float _walkedTime;
    bool _isForward = true;
    bool _isStepping;

    /// <summary>Each second; below 0 to the left.</summary>
    public float Speed { get; set; }

    public float TargetX { get; set; }

    /// <summary>0 at the end of the street, 1 at the seat.</summary>
    public float EntryProgress => Math.Clamp((guest.Position.X - entry.X) / (seatX - entry.X), 0, 1);

    public void HeadForSeat() => HeadFor(seatX);

    public void HeadForExit() => HeadFor(exitX);

    public void PlaceAtSeat() => guest.Position = new(seatX, entry.Y, 0);

    public void PlaySteps()
    {
        if (_isStepping) return;   // a pause only holds them
        _isStepping = true;
        body.Play("Walk", track: StepsTrack);
    }

    public void StopSteps()
    {
        _isStepping = false;
        body.Stop(StepsTrack);
    }

    /// <summary>Who walks passes behind those who stand.</summary>
    public void SetDepth(float depth) => guest.Position = guest.Position with { Z = depth };

    /// <returns>Whether the target is reached.</returns>
    public bool Step(float seconds)
    {
        _walkedTime += seconds;
        var x = guest.Position.X + seconds * Speed;
        var bob = MathF.Sin((_walkedTime + TimeVariance) * BobSpeed) * BobHeight;
        guest.Position = new(x, entry.Y + bob, guest.Position.Z);
        return _isForward ? x >= TargetX : x <= TargetX;
    }

    void HeadFor(float x)
    {
        TargetX = x;
        _isForward = x > guest.Position.X;
        Speed = _isForward ? Math.Abs(Speed) : -Math.Abs(Speed);
        body.Mirrored = _isForward;   // guests are drawn looking left
    }
}
