// Puts a picture of the still world back. If the camera has moved since, the picture is bent to fit: from this far up
// that is off by a pixel at most. Of a whole piece the corners know where it comes from.
in vec2 ray, from, gust;
in float toFloor;
uniform sampler2D colours, depths, sways;
uniform vec2 oldLens;
uniform vec3 shift;                 // how far the camera has moved, along its own axes
uniform vec4 ground;                // see picture.vs
uniform vec2 blur;                  // a quarter of the window's pixel, where the picture has too few of its own
out vec4 pixel;
const float roof = 5;               // cells above the ground

#ifdef CHANGES
uniform sampler2D coloursBefore;
uniform vec2 lensBefore;
uniform vec3 shiftBefore, sunTint, sunTintBefore;       // how the sun's colour has changed since each was painted
uniform float fade;

vec4 lit(vec4 kept, vec3 tint) {
    float shade = kept.a * kept.a;
    return vec4(kept.rgb * sqrt(shade + (1 - shade) * tint), kept.a);
}
#endif

vec2 seen(float away, vec3 shift, vec2 lens) {
    vec3 old = vec3(ray, -1) * away + shift;
    return old.xy / -old.z / lens * .5 + .5;
}

void main() {
    vec2 place = from;
#ifdef MOVED
    // A first guess: here is a roof. If the picture has it where it would be then, that is so. Otherwise there is nothing but level ground:
    // what the picture has there is nearly always what belongs here.
    float floor = 1 / toFloor, away = distanceAt(depths, seen(floor * (1 - roof / ground.w), shift, oldLens)) + shift.z;
    place = seen(away, shift, oldLens);
    if (abs(distanceAt(depths, place) + shift.z - away) > .4) {
        away = distanceAt(depths, seen(floor, shift, oldLens)) + shift.z;
        place = seen(away, shift, oldLens);
    }
#elif defined(CHANGES)
    float away = distanceAt(depths, place);
#endif
#ifdef WIND
    // A leaf comes here, or goes from here and leaves its neighbour's place to be seen.
    place += gust * texture(sways, place + gust * .5).r;
#endif
#if defined(MOVED) || defined(WIND) || defined(PIECE)
    pixel = texture(colours, place);
#ifdef MOVED
    vec2 beyond = abs(place - .5) - .5;             // mist hides what is not yet painted
    pixel.rgb = mix(pixel.rgb, fogColour, smoothstep(-.01, .05, max(beyond.x, beyond.y)));
#endif
#else
    vec2 p = blur * vec2(1, -1);    // what is kept for long is worth a better filter
    pixel = (texture(colours, place + blur) + texture(colours, place - blur) + texture(colours, place + p) + texture(colours, place - p)) / 4;
#endif
#ifdef CHANGES
    vec2 before = seen(away, shiftBefore, lensBefore), far = abs(before - .5);      // from higher up one sees more than there was
    pixel = mix(lit(pixel, sunTint), lit(texture(coloursBefore, before), sunTintBefore), fade * (1 - smoothstep(.485, .5, max(far.x, far.y))));
#endif
}
