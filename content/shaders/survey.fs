// What a block of the picture shows: how high the lowest place in it lies, as two bytes, how much higher the highest, and how far the wind
// moves something. See Survey.
uniform sampler2D depths, sways;
uniform vec2 lens;
uniform vec4 up;                    // as the camera sees it, and how high the camera hangs
out vec4 pixel;

void main() {
    ivec2 from = ivec2(gl_FragCoord.xy) * 12;
    float low = 255, high = -255, sway = 0;
    for (int y = 1; y < 12; y += 3)                 // a gap of one pixel does not count, nor does a single leaf
        for (int x = 1; x < 12; x += 3) {
            ivec2 at = from + ivec2(x, y);
            vec2 ray = ((vec2(at) + .5) / vec2(textureSize(depths, 0)) * 2 - 1) * lens;
            float height = up.w + dot(up.xyz, vec3(ray, -1)) / mix(1. / 10, 1. / 300, texelFetch(depths, at, 0).r);
            low = min(low, height);
            high = max(high, height);
            sway = max(sway, texelFetch(sways, at, 0).r);
        }
    float above = max(low + 255, 0) / 2;            // as high as two bytes reach, from far below the clouds
    pixel = vec4(floor(above) / 255, fract(above), ceil((high - low) * 8) / 255, sway);
}
