/*
 * Chooses whether a list runs across or down.
 */
namespace Client;

public enum ScrollViewDirection
{
    SVD_Horizontal,
    SVD_Vertical,
}
