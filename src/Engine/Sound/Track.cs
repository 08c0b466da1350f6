namespace Torvik.Quenbar.Engine.Sound;

/// <summary>
/// One run through a clip's samples. It outlives its voice's stop by the few milliseconds that a soft end needs.
/// Everything here happens under the mixer's lock.
/// </summary>
sealed class Track(Voice voice, short[] samples)
{
    const float FullScale = 1 / 32768f;

    readonly int _length = samples.Length / 2;
    float _left, _right;               // where the level stands
    float _towardsLeft, _towardsRight; // where it has to go
    double _speed = 1;
    bool _loops;
    bool _isHeard;
    bool _isLeaving;

    public Voice Voice { get; } = voice;

    public double Frame { get; private set; }

    public bool IsPaused { get; set; }

    public bool IsOver { get; private set; }

    bool IsSilent => _left == 0 && _right == 0;

    public void Tune(float gain, float pan, float pitch, bool loops)
    {
        var level = Math.Max(0, gain) * FullScale;
        (_towardsLeft, _towardsRight) = (level * Math.Clamp(1 - pan, 0, 1), level * Math.Clamp(1 + pan, 0, 1));
        _speed = Math.Clamp(pitch, 0.01f, 16);
        _loops = loops;
    }

    public void Release() => _isLeaving = true;

    /// <summary>Moves on without being heard.</summary>
    public void Skip(double frames)
    {
        if (_isLeaving) IsOver = true;
        if (IsOver || IsPaused) return;
        Frame += frames * _speed;
        if (Frame < _length) return;
        if (_loops) Frame %= _length;
        else IsOver = true;
    }

    /// <summary>Adds its sound to a short piece of the output; the level reaches its goal at the piece's end.</summary>
    public void Mix(Span<float> output)
    {
        var fades = IsPaused || _isLeaving;
        if (!_isHeard && !fades)
        {
            (_left, _right) = (_towardsLeft, _towardsRight);   // a sound begins with its attack; only later changes are rounded off
            _isHeard = true;
        }
        if (IsOver || (fades && IsSilent)) { IsOver |= _isLeaving; return; }
        var frames = output.Length / 2;
        var (goalLeft, goalRight) = fades ? (0, 0) : (_towardsLeft, _towardsRight);
        var (stepLeft, stepRight) = ((goalLeft - _left) / frames, (goalRight - _right) / frames);
        while (output.Length > 0 && !IsOver)
        {
            var done = _speed == 1 ? MixStraight(output, stepLeft, stepRight) : MixBent(output, stepLeft, stepRight);
            output = output[(done * 2)..];
            if (Frame < _length) continue;
            if (_loops) Frame -= _length;
            else IsOver = true;
        }
        (_left, _right) = (goalLeft, goalRight);
        IsOver |= _isLeaving;
    }

    /// <summary>As it was recorded, up to the end of the clip.</summary>
    int MixStraight(Span<float> output, float stepLeft, float stepRight)
    {
        var first = (int)Math.Round(Frame);
        var count = Math.Clamp(_length - first, 0, output.Length / 2);
        var source = samples.AsSpan(first * 2, count * 2);
        var (left, right) = (_left, _right);
        for (var i = 0; i + 1 < source.Length; i += 2)
        {
            output[i] += source[i] * left;
            output[i + 1] += source[i + 1] * right;
            left += stepLeft;
            right += stepRight;
        }
        (_left, _right) = (left, right);
        Frame = first + count;
        return count;
    }

    /// <summary>Faster or slower: a curve through four neighbours keeps the treble clean.</summary>
    int MixBent(Span<float> output, float stepLeft, float stepRight)
    {
        var count = 0;
        for (; count < output.Length / 2 && Frame < _length; count++, Frame += _speed)
        {
            var frame = (int)Frame;
            var part = (float)(Frame - frame);
            var (a, b, c, d) = (Place(frame - 1), frame * 2, Place(frame + 1), Place(frame + 2));
            output[count * 2] += _left * Between(Sample(a), samples[b], Sample(c), Sample(d), part);
            output[count * 2 + 1] += _right * Between(Sample(a + 1), samples[b + 1], Sample(c + 1), Sample(d + 1), part);
            _left += stepLeft;
            _right += stepRight;
        }
        return count;
    }

    /// <summary>Where a frame lies in the samples; past the ends a loop goes round and everything else is silent.</summary>
    int Place(int frame) =>
        (uint)frame < (uint)_length ? frame * 2 : _loops ? (frame + _length) % _length * 2 : -2;

    float Sample(int place) => place < 0 ? 0 : samples[place];

    static float Between(float a, float b, float c, float d, float part) =>
        b + 0.5f * part * (c - a + part * (2 * a - 5 * b + 4 * c - d + part * (3 * (b - c) + d - a)));
}
