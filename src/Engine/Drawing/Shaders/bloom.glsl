// 0 finds what shines, 1 shrinks, 2 joins a level with the one below it, 3 lays the glow over the picture.
#include screen
uniform vec4 _Parameter;         // z: how bright something must be
uniform sampler2D _Tex0;
uniform sampler2D _Tex1;
uniform vec4 BloomTintA;
uniform vec4 BloomTintB;
uniform vec4 BloomUpScales;

#ifdef FRAGMENT
vec3 spread(sampler2D from, float reach)
{
    vec2 step = reach / vec2(textureSize(from, 0));
    vec3 sum = texture(from, vUv).rgb * 2.0;
    for (int i = 0; i < 6; i++)
    {
        float turn = float(i) * 1.0472;
        sum += texture(from, vUv + vec2(cos(turn), sin(turn)) * step).rgb;
    }
    return sum;
}

void main()
{
#if defined(PASS_0)
    vec4 color = shrunk(_MainTex, vUv, uTexel * 2.0);
    float light = max(color.r, max(color.g, color.b));
    oColor = vec4(color.rgb * (max(light - _Parameter.z, 0.0) / max(light, 0.001)), color.a);
#elif defined(PASS_1)
    oColor = shrunk(_MainTex, vUv, uTexel * 2.0);
#elif defined(PASS_2)
    oColor = vec4(spread(_Tex0, BloomUpScales.x) * BloomTintA.rgb + spread(_Tex1, BloomUpScales.y) * BloomTintB.rgb, 1.0);
#else
    vec4 color = texture(_MainTex, vUv);
    vec3 glow = clamp(texture(_Tex0, vUv).rgb * 0.4, 0.0, 1.0);
    oColor = vec4(color.rgb + glow * (1.0 - clamp(color.rgb, 0.0, 1.0)), color.a);
#endif
}
#endif
