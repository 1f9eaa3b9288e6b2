// The sky behind everything: mist at the horizon, colour and clouds above, a soft glow round the sun.
#include scene
uniform mat4 uToWorld;           // from the picture to directions
uniform vec3 uSkyColor;
uniform vec3 uHorizonColor;

#ifdef VERTEX
out vec3 vDirection;

void main()
{
    vec2 corner = vec2(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0);
    vDirection = (uToWorld * vec4(corner, 1.0, 1.0)).xyz;
    gl_Position = vec4(corner, 1.0, 1.0);
}
#endif

#ifdef FRAGMENT
in vec3 vDirection;
out vec4 oColor;

float dice(vec2 at)
{
    return fract(sin(dot(at, vec2(12.99, 78.23))) * 43758.5);
}

float cloud(vec2 at)
{
    vec2 cell = floor(at), part = smoothstep(0.0, 1.0, at - cell);
    return mix(mix(dice(cell), dice(cell + vec2(1, 0)), part.x), mix(dice(cell + vec2(0, 1)), dice(cell + vec2(1, 1)), part.x), part.y);
}

void main()
{
    vec3 way = normalize(vDirection);
    vec3 color = mix(uHorizonColor, uSkyColor, pow(clamp(way.y * 1.4, 0.0, 1.0), 0.65));
    if (way.y > 0.02)
    {
        // Long thin clouds, as a wet brush leaves them.
        vec2 at = way.xz / (way.y + 0.15) * vec2(0.9, 2.2) + uTime * 0.006;
        float thick = cloud(at) * 0.55 + cloud(at * 2.3 + 7.0) * 0.3 + cloud(at * 5.1) * 0.15;
        // They take on the light of the horizon: white by day, aglow at dusk.
        color = mix(color, mix(vec3(1.0, 0.97, 0.9), uHorizonColor * 1.12, 0.6), smoothstep(0.5, 0.78, thick) * clamp(way.y * 4.0, 0.0, 1.0) * 0.6);
    }
    float sun = max(dot(way, uSunDirection), 0.0);
    color += uSunColor * (pow(sun, 24.0) * 0.12 + pow(sun, 900.0) * 0.6);
    oColor = vec4(color, 1.0);
}
#endif
