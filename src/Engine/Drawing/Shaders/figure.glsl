// Lights that fall on figures alone. Places are counted from the camera.
#ifdef FIGURE_LAMPS
uniform vec4 _PointLightInfo1, _PointLightInfo2, _PointLightInfo3;
uniform vec4 _PointLightColor1, _PointLightColor2, _PointLightColor3;
uniform float _PointLightIntensity1, _PointLightIntensity2, _PointLightIntensity3;
#endif
#ifdef PLAYER_LIGHT
uniform vec4 _PlayerLightColor;
uniform vec4 _WorldSpaceLightDir;
#endif
#if defined(SKINNED) && defined(_SceneQuality_High)
uniform vec4 _GlobalLightColor, _GlobalLightPos;
uniform vec4 _GlobalSecLightColor, _GlobalSecLightPos;
#endif

float towards(vec3 normal, vec3 way)
{
    return max(dot(normal, normalize(way + vec3(0.0, 1e-4, 0.0))), 0.0);
}

vec3 glintOn(vec3 place, vec3 normal)
{
#if defined(SKINNED) && defined(_SceneQuality_High)
    return _GlobalLightColor.rgb * (0.22 * pow(towards(normal, normalize(_GlobalLightPos.xyz - uEye - place) - normalize(place)), 12.0));
#else
    return vec3(0.0);
#endif
}

vec3 figureLightOn(vec3 place, vec3 normal)
{
    vec3 sum = glintOn(place, normal), here = place + uEye;
#ifdef FIGURE_LAMPS
    sum += _PointLightColor1.rgb * (_PointLightIntensity1 * towards(normal, _PointLightInfo1.xyz - here))
        + _PointLightColor2.rgb * (_PointLightIntensity2 * towards(normal, _PointLightInfo2.xyz - here))
        + _PointLightColor3.rgb * (_PointLightIntensity3 * towards(normal, _PointLightInfo3.xyz - here));
#endif
#ifdef PLAYER_LIGHT
    sum += _PlayerLightColor.rgb * towards(normal, _WorldSpaceLightDir.xyz);
#endif
#if defined(SKINNED) && defined(_SceneQuality_High)
    sum += _GlobalSecLightColor.rgb * towards(normal, _GlobalSecLightPos.xyz - here);
#endif
    return sum;
}
