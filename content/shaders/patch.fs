// Lays what was painted in one picture into another one, with its depth and how far the wind moves it.
uniform sampler2D colours, depths, sways;
layout(location = 0) out vec4 pixel;
layout(location = 1) out float sway;

void main() {
    ivec2 at = ivec2(gl_FragCoord.xy);
    pixel = texelFetch(colours, at, 0);
    sway = texelFetch(sways, at, 0).r;
    gl_FragDepth = texelFetch(depths, at, 0).r;
}
