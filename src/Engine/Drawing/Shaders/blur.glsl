// 0 shrinks; 1 and 2 blur up and down, then across; 3 and 4 do the same with fewer samples. 5 keeps what stands in focus sharp.
#include screen
uniform vec4 _Parameter;         // x: how far the blur reaches
uniform sampler2D _BlurredTex;
uniform sampler2D _CameraDepthTexture;
uniform float _FocalLength;      // share of the far distance
uniform float _FocalSize;
uniform float _Aperture;
uniform vec2 uRange;             // near and far

#ifdef FRAGMENT
vec4 along(vec2 step)
{
#if defined(PASS_3) || defined(PASS_4)
    return texture(_MainTex, vUv) * 0.4 + (texture(_MainTex, vUv + step * 1.4) + texture(_MainTex, vUv - step * 1.4)) * 0.3;
#else
    return texture(_MainTex, vUv) * 0.227
        + (texture(_MainTex, vUv + step * 1.385) + texture(_MainTex, vUv - step * 1.385)) * 0.3162
        + (texture(_MainTex, vUv + step * 3.231) + texture(_MainTex, vUv - step * 3.231)) * 0.0703;
#endif
}

void main()
{
#if defined(PASS_0)
    oColor = shrunk(_MainTex, vUv, uTexel * 2.0);
#elif defined(PASS_1) || defined(PASS_3)
    oColor = along(vec2(0.0, uTexel.y * _Parameter.x));
#elif defined(PASS_2) || defined(PASS_4)
    oColor = along(vec2(uTexel.x * _Parameter.x, 0.0));
#else
    float near = uRange.x, far = uRange.y;
    float depth = texture(_CameraDepthTexture, vUv).r;
    float share = near / (far - depth * (far - near));
    float blurred = clamp((abs(share - _FocalLength) - _FocalSize) * _Aperture, 0.0, 1.0);
    oColor = mix(texture(_MainTex, vUv), texture(_BlurredTex, vUv), blurred);
#endif
}
#endif
