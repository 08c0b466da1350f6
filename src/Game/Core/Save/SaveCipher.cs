using System.Security.Cryptography;

namespace Torvik.Quenbar.Common.Persistence;

/// <summary>A sound file that this game's key does not open.</summary>
public sealed class SaveKeyException(string why) : Exception(why);

/// <summary>
/// Encrypts the store's files when the settings hold a key. A file is: mark, salt, nonce, tag, text, checksum.
/// The checksum needs no key, so a damaged file is told from a wrong key.
/// </summary>
sealed class SaveCipher
{
    const int SaltSize = 16, NonceSize = 12, TagSize = 16, KeySize = 32, Rounds = 100_000;
    const int SaltAt = 8, NonceAt = SaltAt + SaltSize, TagAt = NonceAt + NonceSize, TextAt = TagAt + TagSize;

    // Deriving a key takes a frame or two, so the salt of the file that was read is used again.
    byte[]? _salt;
    byte[] _key = [];

    static ReadOnlySpan<byte> Mark => "QUENBAR1"u8;

    static string Phrase => Game.Current.Settings.SaveKey;

    public byte[] Seal(byte[] text)
    {
        if (Phrase.Length == 0) return text;
        var file = new byte[TextAt + text.Length + SHA256.HashSizeInBytes];
        using var cipher = CipherFor(_salt ?? RandomNumberGenerator.GetBytes(SaltSize));
        Mark.CopyTo(file);
        _salt!.CopyTo(file, SaltAt);
        var nonce = file.AsSpan(NonceAt, NonceSize);
        RandomNumberGenerator.Fill(nonce);
        cipher.Encrypt(nonce, text, file.AsSpan(TextAt, text.Length), file.AsSpan(TagAt, TagSize));
        SHA256.HashData(file.AsSpan(..^SHA256.HashSizeInBytes), file.AsSpan(^SHA256.HashSizeInBytes..));
        return file;
    }

    /// <summary>A file from before a key was set is returned as it is.</summary>
    /// <exception cref="InvalidDataException">It is damaged.</exception>
    /// <exception cref="SaveKeyException">The key is missing or wrong.</exception>
    public byte[] Open(byte[] file)
    {
        if (!file.AsSpan().StartsWith(Mark)) return file;
        var end = file.Length - SHA256.HashSizeInBytes;
        if (end < TextAt || !SHA256.HashData(file.AsSpan(..end)).AsSpan().SequenceEqual(file.AsSpan(end..)))
            throw new InvalidDataException("The encrypted file does not fit its checksum");
        if (Phrase.Length == 0) throw new SaveKeyException("it is encrypted, and no SaveKey is set");
        var text = new byte[end - TextAt];
        using var cipher = CipherFor(file[SaltAt..NonceAt]);
        try { cipher.Decrypt(file.AsSpan(NonceAt, NonceSize), file.AsSpan(TextAt..end), file.AsSpan(TagAt, TagSize), text); }
        catch (AuthenticationTagMismatchException) { throw new SaveKeyException("it is encrypted with another SaveKey"); }
        return text;
    }

    AesGcm CipherFor(byte[] salt)
    {
        if (!salt.AsSpan().SequenceEqual(_salt)) _key = Rfc2898DeriveBytes.Pbkdf2(Phrase, salt, Rounds, HashAlgorithmName.SHA256, KeySize);
        _salt = salt;
        return new(_key, TagSize);
    }
}
