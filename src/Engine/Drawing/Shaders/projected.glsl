// A picture thrown onto things that were drawn already.
uniform mat4 uMatrix;
uniform mat4 uProjector;
uniform samplerBuffer uPlacements;
uniform vec2 uItems;
uniform sampler2D _ShadowTex;
uniform vec4 _Color;
uniform float _Alpha;

#ifdef VERTEX
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aNormal;
layout(location = 4) in vec4 aBones;
layout(location = 5) in vec4 aWeights;
out vec4 vSpot;

void main()
{
#include placing
    vec4 position = vec4(aPosition, 1.0);
    vec3 place = vec3(dot(x, position), dot(y, position), dot(z, position));
    vSpot = uProjector * vec4(place, 1.0);
    gl_Position = uMatrix * vec4(place, 1.0);
}
#endif

#ifdef FRAGMENT
in vec4 vSpot;
out vec4 oColor;

void main()
{
    vec3 spot = vSpot.xyz / vSpot.w;
    if (vSpot.w <= 0.0 || any(greaterThan(abs(spot), vec3(1.0))))
    {
        discard;
    }
    float dark = texture(_ShadowTex, vec2(spot.x * 0.5 + 0.5, 0.5 - spot.y * 0.5)).r * _Alpha * _Color.a * smoothstep(1.0, 0.8, spot.z);
    oColor = vec4(0.0, 0.0, 0.0, dark);
}
#endif
