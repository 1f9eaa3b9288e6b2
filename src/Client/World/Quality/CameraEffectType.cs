/*
 * Numbers the camera effects from 0; Num, last, is their count.
 */
namespace Client;

public enum CameraEffectType
{
    RadiaBlur,
    BlurOptimized,
    Bloom,
    Shadow,
    LightFlare,
    Num,
}
