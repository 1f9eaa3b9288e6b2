// What a light leaves in the lens: a glare with rays, and further right on the surface a reflection with six corners.
uniform mat4 uMatrix;
uniform samplerBuffer uPlacements;
uniform vec2 uItems;
uniform float _Alpha;

#ifdef VERTEX
layout(location = 0) in vec3 aPosition;
layout(location = 2) in vec2 aUv;
layout(location = 3) in vec4 aColor;
out vec2 vUv;
out vec4 vColor;

void main()
{
#include placing
    vec4 position = vec4(aPosition, 1.0);
    vUv = aUv;
    vColor = aColor;
    gl_Position = uMatrix * vec4(dot(x, position), dot(y, position), dot(z, position), 1.0);
}
#endif

#ifdef FRAGMENT
in vec2 vUv;
in vec4 vColor;
out vec4 oColor;

void main()
{
    float light;
    if (vUv.x < 1.5)
    {
        vec2 side = vUv * 2.0 - 1.0;
        float near = max(1.0 - length(side), 0.0), turn = atan(side.y, side.x);
        light = pow(near, 4.0) + near * near * 0.4 * pow(abs(cos(turn * 4.0 + 0.4) * cos(turn * 1.5)), 6.0);
    }
    else
    {
        vec2 side = abs(vec2(vUv.x - 2.0, vUv.y) * 2.0 - 1.0);
        float far = max(side.y, side.x * 0.866 + side.y * 0.5);
        light = smoothstep(0.85, 0.7, far) * (0.5 + far * 0.6);
    }
    oColor = vec4(vColor.rgb * (light * vColor.a * _Alpha), 0.0);
}
#endif
