namespace Server;

/// <summary>Ends the present action and takes back all that it has done. The player is told the error's text.</summary>
/// <param name="words">Fill the gaps of that text.</param>
public sealed class Refusal(CS_ERRNO error = CS_ERRNO.COMMON_UNDEFINED, params string[] words) : Exception(error.ToString())
{
    public CS_ERRNO Error => error;

    internal Answer Answer
    {
        get
        {
            if (words.Length == 0)
            {
                return error;
            }
            var body = new SCPackageBody { errorMsg = new() };
            body.errorMsg.@params.AddRange(words);
            return new(error, body);
        }
    }
}
