// The sky behind everything: mist at the horizon, colour above, a soft glow round the sun.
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

void main()
{
    vec3 way = normalize(vDirection);
    vec3 color = mix(uHorizonColor, uSkyColor, pow(clamp(way.y * 1.4, 0.0, 1.0), 0.65));
    float sun = max(dot(way, uSunDirection), 0.0);
    color += uSunColor * (pow(sun, 24.0) * 0.12 + pow(sun, 900.0) * 0.6);
    oColor = vec4(color, 1.0);
}
#endif
