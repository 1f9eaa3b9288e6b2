/*
 * Four kinds of radial blur, numbered from 0 to 3.
 */
namespace Client;

public enum RadialBlurType
{
    enhance = 0,
    reduce = 1,
    vary = 2,
    all = 3,
}
