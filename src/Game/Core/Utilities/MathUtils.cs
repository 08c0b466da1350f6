namespace Torvik.Quenbar.Common.Utilities;

public static class MathUtils
{
    /// <summary>Quieter than anyone can hear.</summary>
    const float SilenceDecibel = -144;

    /// <summary>Degrees from -180 to 180.</summary>
    public static float ClampAngle(float angle)
    {
        while (angle < -180) angle += 360;
        while (angle > 180) angle -= 360;
        return angle;
    }

    public static Vector3 ClampAngles(Vector3 vector3) => new(ClampAngle(vector3.X), ClampAngle(vector3.Y), ClampAngle(vector3.Z));

    /// <summary>Degrees round x, y and z, turned in the order z, x, y.</summary>
    public static Vector3 ClampedEulerAngles(Quaternion q)
    {
        var x = MathF.Asin(Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1));
        var y = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y));
        var z = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        return ClampAngles(new Vector3(x, y, z) * (180 / MathF.PI));
    }

    public static bool IsEven(int intValue) => int.IsEvenInteger(intValue);

    public static bool IsWithin(int value, int minimum, int maximum) => value >= minimum && value <= maximum;

    public static bool IsWithin(float value, float minimum, float maximum) => value >= minimum && value <= maximum;

    public static Vector3 SmoothStep(Vector3 from, Vector3 to, float progress)
    {
        var p = Math.Clamp(progress, 0, 1);
        return Vector3.Lerp(from, to, (3 - 2 * p) * p * p);
    }

    /// <summary>The left and top edge belong to the rectangle, the right and bottom edge do not.</summary>
    public static bool Contains(Box rect, float x, float y) => rect.Contains(new(x, y));

    public static Box Scale(Box rect, float scale) => Scale(rect, scale, scale);

    public static Box Scale(Box rect, Vector2 scale) => Scale(rect, scale.X, scale.Y);

    public static Box Scale(Box rect, float scaleX, float scaleY) =>
        new(rect.Left * scaleX, rect.Top * scaleY, rect.Right * scaleX, rect.Bottom * scaleY);

    /// <summary>Grows on every side; a negative amount shrinks.</summary>
    public static Box Crop(Box rect, float cropAmount) =>
        new(rect.Left - cropAmount, rect.Top - cropAmount, rect.Right + cropAmount, rect.Bottom + cropAmount);

    public static int ToNearestEven(int value, int upperLimit)
    {
        if (IsEven(value)) return value;
        return value + 1 < upperLimit ? value + 1 : upperLimit;
    }

    public static float LinearToDecibel(float linear) => linear == 0 ? SilenceDecibel : 20 * MathF.Log10(linear);

    public static float DecibelToLinear(float dB) => MathF.Pow(10, dB / 20);

    /// <summary>The largest scale at which the source still fits into the target.</summary>
    public static float MaxScaleKeepAspect(Vector2 targetSize, Vector2 sourceSize) =>
        targetSize.X / targetSize.Y > sourceSize.X / sourceSize.Y ? targetSize.Y / sourceSize.Y : targetSize.X / sourceSize.X;

    /// <summary>Takes a number of one range to the same place of another; beyond the ends it goes on.</summary>
    public static float ReMapNumber(float lerp, float oMin, float oMax, float nMin, float nMax) =>
        (lerp - oMin) * ((nMax - nMin) / (oMax - oMin)) + nMin;

    /// <summary>1 when the game is newer than the version, 0 when equal, -1 when older or when the text is no version.</summary>
    public static int CheckVersion(string version)
    {
        try
        {
            return Math.Sign(Version.Parse(DeviceUtility.ApplicationVersion).CompareTo(Version.Parse(version)));
        }
        catch (Exception error) when (error is ArgumentException or FormatException or OverflowException)
        {
            Log.Error("CheckVersion Error,ex.Message is : " + error.Message);
            return -1;
        }
    }

    public static bool IsSubsetOf<T>(IEnumerable<T> a, IEnumerable<T> b) => !a.Except(b).Any();

    public static List<float> ConvertToFloatList(IEnumerable<int> intList) => [.. intList.Select(number => (float)number)];

    /// <summary>Between the list's first two numbers, the second included.</summary>
    public static float RandomRange(IReadOnlyList<float> range) => range[0] + Game.Current.Random.NextSingle() * (range[1] - range[0]);

    /// <summary>Between the list's first two numbers, the second excluded.</summary>
    public static int RandomRange(IReadOnlyList<int> range) => Game.Current.Random.Next(range[0], range[1]);
}
