// Smears the picture away from its middle, over what was there before.
#include screen
uniform float _fSampleDist;
uniform float _fSampleStrength;

#ifdef FRAGMENT
void main()
{
    vec2 way = vec2(0.5) - vUv;
    float far = length(way);
    way /= max(far, 0.0001);
    vec4 sharp = texture(_MainTex, vUv), sum = sharp;
    // Each pixel looks a little elsewhere, or the few samples would show as copies of the picture.
    float aside = fract(dot(gl_FragCoord.xy, vec2(0.7549, 0.5698)));
    for (int i = 1; i <= 5; i++)
    {
        float reach = (float(i) - aside) * (float(i) - aside) * 0.0035 * _fSampleDist;
        sum += texture(_MainTex, vUv + way * reach) + texture(_MainTex, vUv - way * reach);
    }
    oColor = vec4(mix(sharp, sum / 11.0, clamp(far * _fSampleStrength, 0.0, 1.0)).rgb, sharp.a);
}
#endif
