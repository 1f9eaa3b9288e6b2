// Everything made of triangles: land, houses, figures, effects. Colours leave it multiplied by their alpha.
#include scene
uniform samplerBuffer uPlacements;
uniform vec2 uItems;             // first row of the first item, rows for each item
uniform sampler2D _MainTex;
uniform vec4 _MainTex_ST;
uniform vec4 _Color;
uniform vec4 _TintColor;
uniform float _AlphaScale;
#ifdef MASK
uniform sampler2D _MaskTex;
uniform vec4 _MaskTex_ST;
#endif
#ifdef GROUND
uniform sampler2D _ShadeTex;     // of the whole map: how far the sun gets, where the grass is worn away, how open it lies
uniform vec4 _ShadeTex_ST;
#endif
#ifdef GRAINED
uniform sampler2D _GrainTex;
uniform vec4 _GrainTex_ST;
#endif
#ifdef MEADOW
uniform vec4 _EarthColor;
#endif
#ifdef CUTOUT
uniform float _Cutoff;
#endif
#ifdef DISSOLVE
uniform float _Amount;
#endif
#ifdef _RIMLIGHT_ON
uniform vec4 _RimLightColor;
uniform float _RimLightPower;
uniform float _RimLightScale;
#endif
#ifdef UI_MASKCLIP
uniform vec4 _ClipRect;
#endif
uniform vec3 uEye;
uniform float _LowCompute;       // 1: far from the hero, where lamps and soft shadows are not worth it
uniform float _Glow;             // how much brighter than white lanterns burn
uniform vec4 _ShadowColor;
#ifdef WATER
uniform vec4 _LightVector;
#endif
#ifdef LIGHT_MAPS
uniform sampler2D _ShadowMaskMap, _LightColorMap;
uniform vec4 _LightMapWeight;
#endif
#ifdef STUDY
uniform float _NormalOnly, _LambertOnly, _SpecularOnly;
#endif
#include figure
#ifdef SHADOWS
uniform mat4 uShadowMatrix;
uniform sampler2DShadow uShadowMap;
#endif

// Light and mist are worked out for each corner unless something needs to know more about each pixel.
#if defined(SHADOWS) || defined(WATER) || defined(UI_MASKCLIP) || defined(_RIMLIGHT_ON) || defined(STUDY)
#define FINE
#endif

#ifdef VERTEX
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aNormal;
layout(location = 2) in vec2 aUv;
layout(location = 3) in vec4 aColor;
layout(location = 4) in vec4 aBones;
layout(location = 5) in vec4 aWeights;
layout(location = 6) in float aWidth;
uniform vec3 uRight;             // of the viewer
uniform vec3 uUp;

out vec2 vUv;
out vec4 vColor;
#ifdef GRAINED
flat out vec4 vGrain;
#endif
#ifdef GROUND
out vec2 vShade;
#endif
#ifdef FINE
out vec3 vPlace;
out vec3 vNormal;
out vec3 vLight;
out vec3 vSun;
#else
out float vFog;
#ifdef MEADOW
out vec3 vLit;
#endif
#endif

void main()
{
#include placing
    vec4 position = vec4(aPosition, 1.0);
    vec3 place = vec3(dot(x, position), dot(y, position), dot(z, position));
    vec3 normal = normalize(vec3(dot(x.xyz, aNormal), dot(y.xyz, aNormal), dot(z.xyz, aNormal)) + vec3(0.0, 1e-6, 0.0));
#ifdef SPRITES
    place += uRight * aNormal.x + uUp * aNormal.y;
    normal = vec3(0.0, 1.0, 0.0);
#endif
#ifdef STREAKS
    vec3 along = vec3(dot(x.xyz, aNormal), dot(y.xyz, aNormal), dot(z.xyz, aNormal));
    vec3 across = cross(along, place);
    place += across * (aWidth / max(length(across), 1e-5));
    normal = vec3(0.0, 1.0, 0.0);
#endif
#ifdef WINDY
    vec2 land = place.xz + uEye.xz;
    place.xz += vec2(1.0, 0.6) * (aBones.x * 0.0007 * sin(uTime * 1.7 + land.x * 0.6 + land.y * 0.45));
#endif
#ifdef SWARD
    place.y -= aPosition.y * smoothstep(27.0, 37.0, length(place));
#endif
#ifdef GRAINED
    vGrain = aWeights * 2.0;
#endif
    vUv = aUv;
#ifdef GROUND
    vShade = (place.xz + uEye.xz) * _ShadeTex_ST.xy + _ShadeTex_ST.zw;
#endif
    vColor = aColor * _Color * _TintColor;
    vColor.a *= _AlphaScale;
#ifdef LIT
    vec3 light = ambientOn(normal) + figureLightOn(place, normal) + (_LowCompute > 0.5 ? vec3(0.0) : lampsOn(place, normal));
    vec3 sun = uSunColor * max(dot(normal, uSunDirection) * 0.85 + 0.15, 0.0);
#else
    vec3 light = vec3(1.0), sun = vec3(0.0);
#endif
#ifdef GRAINED
    light = mix(light, vec3(1.1 + _Glow * 0.3), aBones.y / 255.0);
    sun *= 1.0 - aBones.y / 255.0;
#endif
#ifdef FINE
    vPlace = place;
    vNormal = normal;
    vLight = light;
    vSun = sun;
#else
#ifdef MEADOW
    vLit = light + sun;
#else
    vColor.rgb *= light + sun;
#endif
    vFog = fogAt(length(place));
#endif
    gl_Position = uMatrix * vec4(place, 1.0);
#ifdef SPRITES
    // Counts as a little nearer than it is, or the ground would cut off the lower half of all smoke and fire.
    float nearer = min(length(aNormal.xy) * 1.5, gl_Position.w * 0.5);
    vec4 before = uMatrix * vec4(place - cross(uRight, uUp) * nearer, 1.0);
    gl_Position.z = before.z / before.w * gl_Position.w;
#endif
}
#endif

#ifdef FRAGMENT
in vec2 vUv;
in vec4 vColor;
#ifdef GRAINED
flat in vec4 vGrain;
#endif
#ifdef GROUND
in vec2 vShade;
#endif
#ifdef FINE
in vec3 vPlace;
in vec3 vNormal;
in vec3 vLight;
in vec3 vSun;
#else
in float vFog;
#ifdef MEADOW
in vec3 vLit;
#endif
#endif
out vec4 oColor;

// Pictures keep their top row first, surfaces count from the bottom.
vec2 placeOn(vec4 area)
{
    vec2 uv = vUv * area.xy + area.zw;
    return vec2(uv.x, 1.0 - uv.y);
}

#ifdef DISSOLVE
float grain(vec2 at)
{
    vec2 cell = floor(at), part = smoothstep(0.0, 1.0, at - cell);
    vec4 corners = fract(sin(vec4(dot(cell, vec2(12.99, 78.23)), dot(cell + vec2(1, 0), vec2(12.99, 78.23)),
        dot(cell + vec2(0, 1), vec2(12.99, 78.23)), dot(cell + vec2(1, 1), vec2(12.99, 78.23)))) * 43758.5);
    return mix(mix(corners.x, corners.y, part.x), mix(corners.z, corners.w, part.x), part.y);
}
#endif

void main()
{
#ifdef FLAT
    oColor = vec4(1.0);
    return;
#endif
#if defined(GRAINED)
    vec4 color = vec4(vec3(1.0 + dot(texture(_GrainTex, placeOn(_GrainTex_ST)) - 0.5, vGrain)), 1.0);
#elif defined(SWARD) || defined(WATER)
    vec4 color = vec4(1.0);
#else
    vec4 color = texture(_MainTex, placeOn(_MainTex_ST));
#endif
#ifdef GROUND
    vec3 shade = texture(_ShadeTex, vShade).rgb;
#endif
#ifdef MEADOW
    // The picture holds blades of grass, grains of earth, and a cloud that frays the border between them.
    float worn = smoothstep(0.34, 0.66, shade.g + (color.b - 0.5) * 0.7);
    color = vec4(mix(vColor.rgb * (color.r * 1.45 + 0.1), vColor.rgb * 0.18 + _EarthColor.rgb * (color.g * 0.9 + 0.2), worn), 1.0);
#else
    color *= vec4(vColor.rgb * vColor.a, vColor.a);
#endif
#ifdef BLOB
    vec2 side = vUv * 2.0 - 1.0;
    color = vec4(0.0, 0.0, 0.0, 0.45 * vColor.a * smoothstep(1.0, 0.1, dot(side, side)));
#endif
#ifdef WATER
    vec2 at = vPlace.xz + uEye.xz;
    // Ripples that cross, the sky on their backs, and foam where the water, whose depth is vUv.x, meets the land.
    float swell = sin(at.x * 0.9 + at.y * 0.5 + uTime * 0.7), counter = sin(at.y * 1.3 - at.x * 0.6 - uTime * 0.6);
    float ripple = sin(at.y * 4.1 + at.x * 1.3 + swell * 2.2 + uTime * 1.1) * 0.5 + sin(at.x * 3.3 - at.y * 2.2 + counter * 2.4 - uTime * 1.4) * 0.5;
    float near = 1.0 - smoothstep(15.0, 60.0, length(vPlace));
    float skim = clamp(1.0 - abs(normalize(vPlace).y) + ripple * near * 0.09, 0.0, 1.0);
    color = mix(color, vec4(uFogColor.rgb * vec3(0.75, 0.9, 0.98), 1.0), skim * skim * skim * skim * 0.55);
    float foam = smoothstep(0.13, 0.07, vUv.x + swell * 0.035 + ripple * 0.03) * 0.6 + smoothstep(0.035, 0.0, abs(vUv.x - 0.3 + counter * 0.1 + ripple * 0.03)) * 0.3;
    color = mix(color, vec4(0.92, 0.94, 0.92, 1.0), foam + smoothstep(0.8, 0.98, ripple * (0.85 + 0.15 * swell)) * near * 0.45) * smoothstep(-0.06, 0.02, vUv.x);
#endif
#ifdef MASK
    color *= texture(_MaskTex, placeOn(_MaskTex_ST)).a;
#endif
#ifdef CUTOUT
    if (color.a < _Cutoff)
    {
        discard;
    }
#endif
#ifdef DISSOLVE
    float left = grain(vUv * 12.0) * 0.6 + grain(vUv * 31.0) * 0.4 - _Amount;
    if (left < 0.0)
    {
        discard;
    }
    color.rgb += vec3(1.0, 0.45, 0.1) * smoothstep(0.08, 0.0, left) * step(0.001, _Amount);
#endif
#ifdef FINE
    vec3 light = vLight;
#ifdef LIT
#ifdef GROUND
    float open = shade.r;
#else
    float open = 1.0;
#endif
#ifdef SHADOWS
    vec4 spot = uShadowMatrix * vec4(vPlace + vNormal * 0.05, 1.0);
    if (_LowCompute < 0.5 && all(lessThan(abs(spot.xyz - 0.5), vec3(0.5))))
    {
        vec2 edge = abs(spot.xy - 0.5) * 2.0;
        float far = open;
        open = 0.0;
        for (int i = 0; i < 4; i++)
        {
            vec2 aside = vec2(i < 2 ? -0.9 : 0.9, (i & 1) == 0 ? -0.9 : 0.9) / 2048.0;
            open += texture(uShadowMap, vec3(spot.xy + aside, spot.z)) * 0.25;
        }
        open = mix(open, far, smoothstep(0.8, 1.0, max(edge.x, edge.y)));
    }
#endif
    light += vSun * mix(_ShadowColor.rgb, vec3(1.0), open);
#endif
    color.rgb *= light;
#elif defined(GROUND)
    color.rgb *= mix(vec3(0.60, 0.63, 0.73), vec3(1.0), shade.r);
#ifdef MEADOW
    color.rgb *= vLit;
#endif
#endif
#ifdef GROUND
    color.rgb *= shade.b;
#endif
#if defined(GROUND) && defined(LIGHT_MAPS)
    color.rgb *= mix(vec3(1.0), texture(_LightColorMap, vShade).rgb, _LightMapWeight.rgb)
        * mix(_ShadowColor.rgb, vec3(1.0), mix(1.0, texture(_ShadowMaskMap, vShade).r, _LightMapWeight.a));
#endif
#if defined(WATER) && defined(_SceneQuality_High)
    vec3 mirrored = reflect(normalize(vPlace), normalize(vec3(ripple * 0.1, 1.0, swell * counter * 0.12)));
    color.rgb += uSunColor * (pow(max(dot(mirrored, _LightVector.xyz), 0.0), 90.0) * 0.45 * near * color.a);
#endif
#if defined(STUDY) && defined(LIT)
    color.rgb = (vNormal * 0.5 + 0.5) * _NormalOnly + light * _LambertOnly + glintOn(vPlace, vNormal) * _SpecularOnly;
#endif
#ifdef _HITLIGHT_ON
    color.rgb += vec3(0.2, 0.16, 0.1) * color.a;
#endif
#ifdef _RIMLIGHT_ON
    float facing = clamp(dot(normalize(vNormal), normalize(-vPlace)), 0.0, 1.0);
    color.rgb += _RimLightColor.rgb * (pow(1.0 - facing, max(_RimLightPower, 0.01)) * _RimLightScale * color.a);
#endif
#ifdef FINE
    float fog = fogAt(length(vPlace));
#else
    float fog = vFog;
#endif
#ifdef GLOW
    // Light adds to what is behind it, but covers a little too: else it turns white on bright ground.
    color *= 1.0 - fog;
    color.a *= 0.6;
#else
    color.rgb = mix(color.rgb, uFogColor.rgb * color.a, fog);
#endif
#ifdef UI_MASKCLIP
    vec2 inside = step(_ClipRect.xy, vPlace.xy + uEye.xy) * step(vPlace.xy + uEye.xy, _ClipRect.zw);
    color *= inside.x * inside.y;
#endif
    oColor = color;
}
#endif
