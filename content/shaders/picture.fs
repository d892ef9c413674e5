// Puts a picture of the still world back. If the camera has moved since, the picture is bent to fit: from this far up
// that is off by a pixel at most.
in vec2 ray, from, gust;
uniform sampler2D colours, depths, sways;
uniform vec2 oldLens;
uniform vec3 shift;                 // how far the camera has moved, along its own axes
uniform vec3 sunTint;
out vec4 pixel;

#ifdef FADES
uniform sampler2D coloursBefore;
uniform vec2 lensBefore;
uniform vec3 shiftBefore;
uniform float fade;
#endif

void main() {
    vec2 place = from;
#if defined(MOVED) || defined(FADES)
    float away = distanceAt(depths, place) + shift.z;
#endif
#ifdef MOVED
    for (int i = 0; i < 2; i++) {
        vec3 old = vec3(ray, -1) * away + shift;
        place = old.xy / -old.z / oldLens * .5 + .5;
        away = distanceAt(depths, place) + shift.z;
    }
#endif
#ifdef WIND
    // A leaf comes here, or goes from here and leaves its neighbour's place to be seen.
    place += gust * max(texture(sways, place).r, texture(sways, place + gust).r);
#endif
    pixel = texture(colours, place);
#ifdef FADES
    vec3 before = vec3(ray, -1) * away + shiftBefore;
    pixel = mix(pixel, texture(coloursBefore, before.xy / -before.z / lensBefore * .5 + .5), fade);
#endif
    float shade = pixel.a * pixel.a;
    pixel.rgb *= sqrt(shade + (1 - shade) * sunTint);
}
