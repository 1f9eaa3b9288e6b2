// Light that falls past things. 0 and 4 lay it over the picture, 1 smears it away from the sun, 2 and 3 find the open sky.
#include screen
uniform sampler2D _ColorBuffer;
uniform sampler2D _Skybox;
uniform sampler2D _CameraDepthTexture;
uniform vec4 _SunColor;
uniform vec4 _SunThreshold;
uniform vec4 _SunPosition;       // x and y on the picture, y up; w: how far its light reaches
uniform vec4 _BlurRadius4;

#ifdef FRAGMENT
vec4 skyLight(float open)
{
    vec2 sun = vec2(_SunPosition.x, 1.0 - _SunPosition.y);
    float near = clamp(_SunPosition.w - length(sun - vUv), 0.0, 1.0);
    vec3 bright = max(texture(_MainTex, vUv).rgb - _SunThreshold.rgb, vec3(0.0));
    return vec4(vec3(dot(bright, vec3(0.4)) * near * open), 1.0);
}

void main()
{
#if defined(PASS_0)
    vec4 color = texture(_MainTex, vUv);
    vec3 rays = clamp(texture(_ColorBuffer, vUv).rgb * _SunColor.rgb, 0.0, 1.0);
    oColor = vec4(1.0 - (1.0 - color.rgb) * (1.0 - rays), color.a);
#elif defined(PASS_1)
    vec2 way = (vec2(_SunPosition.x, 1.0 - _SunPosition.y) - vUv) * _BlurRadius4.xy;
    vec4 sum = vec4(0.0);
    for (int i = 0; i < 6; i++)
    {
        sum += texture(_MainTex, vUv + way * float(i));
    }
    oColor = sum / 6.0;
#elif defined(PASS_2)
    oColor = skyLight(step(0.9999, texture(_CameraDepthTexture, vUv).r));
#elif defined(PASS_3)
    vec3 hidden = abs(texture(_Skybox, vUv).rgb - texture(_MainTex, vUv).rgb);
    oColor = skyLight(step(dot(hidden, vec3(1.0)), 0.2));
#else
    vec4 color = texture(_MainTex, vUv);
    oColor = vec4(color.rgb + texture(_ColorBuffer, vUv).rgb * _SunColor.rgb, color.a);
#endif
}
#endif
