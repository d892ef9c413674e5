// Draws the forms of Form in Emitter.cs. Glowing ones add their light, others cover what is behind them.
in vec2 at;
flat in int form;
in float glow;
in vec4 colour, keptPlace;
uniform sampler2D icons;            // eight in a row
uniform sampler2D people;           // how near they are
uniform vec3 sheet;                 // from pixels to that picture, and which layer of its depth is that of now: see Sheet
out vec4 pixel;

const float Room = .7;              // cells that a spark may be inside somebody

bool isBehindSomebody() {
    float near = texture(people, gl_FragCoord.xy * sheet.xy).r * LAYERS - sheet.z;
    return mix(1. / 10, 1. / 300, near) * (1 / gl_FragCoord.w - Room) > 1;
}

#ifdef THINGS                       // whoever draws without a graphics card pays for every form that might have been
void main() {
    pixel = texture(icons, at) * colour;
    pixel.rgb *= colour.a;
    if (isHidden(keptPlace) || isBehindSomebody()) discard;
}
#else
void main() {
    if (isHidden(keptPlace) || isBehindSomebody()) discard;
    if (form >= 9) {
        vec4 icon = texture(icons, (vec2((form - 9) % 8, (form - 9) / 8) + .5 + at * vec2(.49, -.49)) / 8) * colour.a;
        pixel = vec4(icon.rgb * colour.rgb, icon.a * (1 - glow));
        return;
    }
    float r = length(at), a = 1, light = 1;
    vec2 p = abs(at);
    if (form == 0) a = 1 - smoothstep(.1, 1., r);                                                    // puff
    else if (form == 1) a = 1 - smoothstep(.7, 1., r);                                               // dot
    else if (form == 2) {                                                                            // petal, with its notch
        a = 1 - smoothstep(.8, 1., length(vec2(at.x * (1.5 - .35 * at.y), at.y)) + .35 * max(0., at.y - .5 - 2 * p.x));
        light = .88 + .12 * at.y;
    } else if (form == 3) {                                                                          // leaf, with its rib
        a = 1 - smoothstep(.75, 1., p.x * 2.2 + at.y * at.y);
        light = .8 + .2 * smoothstep(0., .15, p.x);
    } else if (form == 4) a = clamp(1.1 - sqrt(p.x) - sqrt(p.y) + .25 * max(0., .5 - r), 0., 1.) * 1.6; // star
    else if (form == 5) a = smoothstep(.55, .85, r) * (1 - smoothstep(.85, 1., r));                  // ring
    else if (form == 6) {                                                                            // cloud, lit from above
        float c = at.x / max(r, .001);
        a = 1 - smoothstep(.86, 1., r * (1 + .07 * c * (5 + c * c * (16 * c * c - 20))));               // the cosine of five turns
        light = 1 - .12 * smoothstep(.7, .9, length(at - vec2(-.12, .22)));
    } else if (form == 8) {                                                                          // haze, thinner before a wall
        vec3 here = keptPlace.xyz / keptPlace.w * .5 + .5;
        float room = distanceAt(keptDepth, here.xy) - 1 / mix(1. / 10, 1. / 300, here.z);
        a = (1 - smoothstep(.1, 1., r)) * min(room / 4, 1.);
    } else a = (1 - p.x) * (1 - p.x) * smoothstep(-1., -.8, at.y) * (1 - smoothstep(-.6, 1., at.y));  // ray
    a = min(a, 1.) * colour.a;
    pixel = vec4(colour.rgb * light * a, a * (1 - glow));
}
#endif
