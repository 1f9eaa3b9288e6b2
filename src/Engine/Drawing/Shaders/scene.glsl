// What the whole picture of a camera shares. Places are counted from the camera.
uniform mat4 uMatrix;            // from the space round the camera to the picture
uniform vec3 uSunDirection;      // towards the sun
uniform vec3 uSunColor;
uniform vec3 uAmbientSky;
uniform vec3 uAmbientGround;
uniform vec4 uPointPlaces[4];    // w: one over the reach
uniform vec4 uPointColors[4];
uniform int uPointCount;
uniform vec4 uFogColor;
uniform vec4 uFog;               // 0 none, 1 linear, 2 exponential, 3 squared; start; one over its length; density
uniform float uTime;

float fogAt(float far)
{
    if (uFog.x < 0.5)
    {
        return 0.0;
    }
    if (uFog.x < 1.5)
    {
        return clamp((far - uFog.y) * uFog.z, 0.0, 1.0);
    }
    float thick = far * uFog.w;
    return 1.0 - exp(uFog.x < 2.5 ? -thick : -thick * thick);
}

vec3 ambientOn(vec3 normal)
{
    return mix(uAmbientGround, uAmbientSky, normal.y * 0.5 + 0.5);
}

vec3 lampsOn(vec3 place, vec3 normal)
{
    vec3 sum = vec3(0.0);
    for (int i = 0; i < uPointCount; i++)
    {
        vec3 way = uPointPlaces[i].xyz - place;
        float far = length(way);
        float near = clamp(1.0 - far * uPointPlaces[i].w, 0.0, 1.0);
        sum += uPointColors[i].rgb * (near * near * max(dot(normal, way / max(far, 0.001)) * 0.7 + 0.3, 0.0));
    }
    return sum;
}
