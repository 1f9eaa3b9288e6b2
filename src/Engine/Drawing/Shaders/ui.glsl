// Widgets: pictures, plain colours and glyphs, with soft clips. All colours are premultiplied.
uniform mat4 uMatrix;
uniform vec4 uPixels;     // width and height of the target; z: 1 puts corners on whole pixels
uniform sampler2D _MainTex;
uniform sampler2D uClipMask;
uniform vec4 uClip;       // left, bottom, right, top in the panel's space
uniform vec4 uClipSoft;   // one over the width of each fading edge
uniform float uAlpha;
uniform float uGlyph;     // 1: the texture holds fill and outline of glyphs

#ifdef VERTEX
layout(location = 0) in vec2 aPosition;
layout(location = 1) in vec2 aUv;
layout(location = 2) in vec4 aColor;
layout(location = 3) in vec4 aOutline;

out vec2 vPlace;
out vec2 vUv;
out vec4 vColor;
out vec4 vOutline;

void main()
{
    vPlace = aPosition;
    vUv = aUv;
    vColor = aColor * uAlpha;
    vOutline = uGlyph > 0.5 ? aOutline * uAlpha : aOutline;
    gl_Position = uMatrix * vec4(aPosition, 0.0, 1.0);
    if (uPixels.z > 0.5)
    {
        vec2 pixel = floor((gl_Position.xy * 0.5 + 0.5) * uPixels.xy + 0.501);
        gl_Position.xy = pixel / uPixels.xy * 2.0 - 1.0;
    }
}
#endif

#ifdef FRAGMENT
in vec2 vPlace;
in vec2 vUv;
in vec4 vColor;
in vec4 vOutline;
out vec4 oColor;

void main()
{
    vec4 texel = texture(_MainTex, vUv);
    vec4 color;
    if (uGlyph > 0.5)
    {
        color = vColor * texel.r;
        color += vOutline * texel.g * (1.0 - color.a);
    }
    else
    {
        color = texel * vColor;
        // A little darker, so that what can't be used steps back and its letters stand out.
        float grey = dot(color.rgb, vec3(0.299, 0.587, 0.114)) * 0.72;
        color.rgb = mix(color.rgb, vec3(grey), vOutline.r);
    }
    vec2 edge = clamp(min((vPlace - uClip.xy) * uClipSoft.xy, (uClip.zw - vPlace) * uClipSoft.zw), 0.0, 1.0);
    float seen = edge.x * edge.y;
#ifdef CLIP_MASK
    vec2 mask = (vPlace - uClip.xy) / (uClip.zw - uClip.xy);
    seen *= texture(uClipMask, vec2(mask.x, 1.0 - mask.y)).a;
#endif
    oColor = color * seen;
}
#endif
