// What a block of the picture shows: the farthest that one sees, as two bytes, and how far the wind moves something. See Survey.
uniform sampler2D depths, sways;
out vec4 pixel;

void main() {
    ivec2 from = ivec2(gl_FragCoord.xy) * 12;
    float depth = 0, sway = 0;
    for (int y = 1; y < 12; y += 3)                 // a gap of one pixel does not count, nor does a single leaf
        for (int x = 1; x < 12; x += 3) {
            depth = max(depth, texelFetch(depths, from + ivec2(x, y), 0).r);
            sway = max(sway, texelFetch(sways, from + ivec2(x, y), 0).r);
        }
    float away = 255 / mix(1. / 10, 1. / 300, depth) / 300;
    pixel = vec4(floor(away) / 255, fract(away), sway, 1);
}
