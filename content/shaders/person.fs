in vec3 bright, dark, sunPlace;
in vec4 keptPlace;
out vec4 pixel;

void main() {
    if (isHidden(keptPlace)) discard;
    pixel = vec4(mix(dark, bright, sunReachesPart(sunPlace)), 1);
}
