// Paints the markings. Here `place` is the line of the grin: the distance from it, and half its width.
VARYING vec3 normal;
VARYING vec3 halfway;
VARYING vec3 light;
VARYING vec4 markings;
VARYING float pink;
VARYING vec2 place;
VARYING float grin;

void MAIN()
{
    vec4 inside = clamp(0.5 - markings / (fwidth(markings) + vec4(0.06, 0.12, 0.02, 0.02)), 0.0, 1.0);
    vec3 colour = mix(_Color.rgb, lightColor.rgb, inside.y);
    colour = mix(colour, patchColor.rgb, inside.x * (1.0 - inside.y));
    colour = mix(colour, accentColor.rgb, inside.z);
    float pixel = fwidth(place.x) + 0.01;
    float width = max(place.y, 0.0) * grin;
    float line = clamp(0.5 + (width - abs(place.x)) / pixel, 0.0, min(2.0 * width / pixel, 1.0));
    colour = mix(colour, vec3(0.065, 0.022, 0.022), max(inside.w, line));
    colour = mix(colour, vec3(0.92, 0.27, 0.31), clamp(0.5 - pink * 14.0, 0.0, 1.0));

    float shine = max(dot(normalize(normal), halfway), 0.0);
    shine = shine / (28.0 - 27.0 * shine);
    FRAGCOLOR = vec4(pow((colour + shine * shine * (0.06 + 0.2 * inside.w)) * light, vec3(1.0 / 2.2)), 1.0);
}
