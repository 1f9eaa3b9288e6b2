// What the sun sees: only how far away things are.
uniform mat4 uMatrix;
uniform samplerBuffer uPlacements;
uniform vec2 uItems;

#ifdef VERTEX
layout(location = 0) in vec3 aPosition;
layout(location = 4) in vec4 aBones;
layout(location = 5) in vec4 aWeights;

void main()
{
#include placing
    vec4 position = vec4(aPosition, 1.0);
    gl_Position = uMatrix * vec4(dot(x, position), dot(y, position), dot(z, position), 1.0);
}
#endif

#ifdef FRAGMENT
void main()
{
}
#endif
