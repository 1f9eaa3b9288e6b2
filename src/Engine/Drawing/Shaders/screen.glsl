// What all full-screen passes share. Places on the picture run from 0,0 at its top left.
uniform sampler2D _MainTex;
uniform vec2 uTexel;             // one pixel of _MainTex
uniform vec4 uArea;              // left, bottom, right, top of the drawn part, 0 to 1
uniform float uFlip;             // -1 when the target keeps its top row first

#ifdef VERTEX
out vec2 vUv;

void main()
{
    vec2 place = mix(uArea.xy, uArea.zw, vec2(gl_VertexID & 1, gl_VertexID >> 1));
    vUv = vec2(place.x, 1.0 - place.y);
    gl_Position = vec4(place.x * 2.0 - 1.0, (place.y * 2.0 - 1.0) * uFlip, 0.0, 1.0);
}
#endif

#ifdef FRAGMENT
in vec2 vUv;
out vec4 oColor;

// A smaller copy without flicker.
vec4 shrunk(sampler2D from, vec2 at, vec2 step)
{
    return (texture(from, at + step * vec2(-0.5, -0.5)) + texture(from, at + step * vec2(0.5, -0.5))
        + texture(from, at + step * vec2(-0.5, 0.5)) + texture(from, at + step * vec2(0.5, 0.5))) * 0.25;
}
#endif
