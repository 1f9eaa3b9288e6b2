/*
 * Binds a phone number in two steps. SendCode checks the number and the wait, mails six digits to
 * the hero and remembers them with the number in _codes. Bind compares them and has Keep store a
 * masked form, a salt and a digest. AskedAt serves both steps: the wait before another code and
 * the age of the present one. Once a number is bound, both steps ask for it through CheckOld.
 */
using System.Security.Cryptography;
using System.Text;

namespace Server;

/// <summary>Binds a phone number to a hero. No text message goes anywhere: the code comes as a letter.</summary>
internal sealed class Phones(World world) : Feature
{
    private const int Letter = 411001, CodeSeconds = 600, MostMisses = 5;
    private const string VeteransNumber = "55500001234";

    /// <summary>Codes are not stored, and a miss counts although its request is refused.</summary>
    private readonly Dictionary<Role, Code> _codes = [];

    /// <summary>The number itself is not kept.</summary>
    [Stored("phone")]
    private sealed class Phone
    {
        public string Masked = "", Salt = "", Digest = "";
        public long AskedAt;
    }

    private sealed record Code(string Digits, string Number)
    {
        public int Misses;
    }

    public override void Stage(Role role, StagedHero hero)
    {
        if (hero == StagedHero.Veteran)
        {
            Keep(role.Get<Phone>(), VeteransNumber);
        }
    }

    /// <summary>
    /// The rounds, the hash and the length shape the result, so changing one of them would make
    /// stored digests fail in CheckOld.
    /// </summary>
    private static string DigestOf(string number, string salt) =>
        Convert.ToHexString(Rfc2898DeriveBytes.Pbkdf2(number, Encoding.UTF8.GetBytes(salt), 2000, HashAlgorithmName.SHA256, 32));

    private static void Keep(Phone phone, string number)
    {
        // Eleven digits show the first 3 and the last 4, other lengths less: 12345678 becomes
        // 1****78.
        var (head, tail) = number.Length == 11 ? (3, 4) : (1, 2);
        phone.Salt = RandomNumberGenerator.GetHexString(16);
        (phone.Masked, phone.Digest) = ($"{number[..head]}****{number[^tail..]}", DigestOf(number, phone.Salt));
    }

    /// <summary>
    /// An empty digest means that nothing is bound, and then the old number isn't looked at.
    /// </summary>
    private static void CheckOld(Phone phone, string? number) =>
        Refuse.Unless(phone.Digest == "" || phone.Digest == DigestOf(number ?? "", phone.Salt), CS_ERRNO.ERROR_COLLECT_PHONE_OLD_PHONE_ERROR);

    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private void Tell(Role role, SCPackageBody answer) =>
        answer.collectPhoneInfo = new() { bind_phone = role.Get<Phone>().Masked, is_bind = role.Get<Phone>().Digest != "" };

    [Answers(CS_CMD.CS_LOGIC_CMD_COLLECT_PHONE_REQ_CODE)]
    private void SendCode(Role role, CSCollectPhoneReqCode wish)
    {
        var phone = role.Get<Phone>();
        Refuse.Unless(wish.phone_number is { Length: >= 7 and <= 15 } number && number.All(char.IsAsciiDigit), CS_ERRNO.ERROR_COLLECT_PHONE_NUMBER_ERROR);
        Refuse.If(world.Now < phone.AskedAt + (int)world.Constant(EnumConstants.EC_PhoneCodeWait), CS_ERRNO.ERROR_COLLECT_PHONE_WAIT_ONE_MINUTE);
        CheckOld(phone, wish.old_phone);
        // A new code takes the place of the last one and starts without misses.
        Code code = new(RandomNumberGenerator.GetString("0123456789", 6), wish.phone_number);
        world.Get<Mail>().Send(role, Letter, [code.Digits]);
        (phone.AskedAt, world.Keep(_codes)[role]) = (world.Now, code);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_COLLECT_PHONE_VALIDATE)]
    private void Bind(Role role, CSCollectPhoneValidate wish)
    {
        var phone = role.Get<Phone>();
        var code = _codes.GetValueOrDefault(role).OrRefuse(CS_ERRNO.ERROR_COLLECT_PHONE_IDENTITY_CODE_ERROR);
        // After five misses even the right digits are refused, until a new code is sent.
        Refuse.If(world.Now >= phone.AskedAt + CodeSeconds || code.Misses >= MostMisses, CS_ERRNO.ERROR_COLLECT_PHONE_IDENRITY_CODE_TIME_OUT);
        CheckOld(phone, wish.old_phone);

        // A code holds for the number that it was sent to; scripts name none.
        if (wish.identity_code != code.Digits || (wish.phone_number is { Length: > 0 } number && number != code.Number))
        {
            code.Misses++;
            Refuse.If(true, CS_ERRNO.ERROR_COLLECT_PHONE_IDENTITY_CODE_ERROR);
        }
        // The number comes from the code, as the request may leave it out.
        Keep(phone, code.Number);
        world.Keep(_codes).Remove(role);
    }
}
