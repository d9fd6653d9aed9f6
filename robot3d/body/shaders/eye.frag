// Draws an eye on its disc: `place` runs from -1 to 1, to the puppy's right and up.
VARYING vec3 normal;
VARYING vec3 halfway;
VARYING vec3 light;
VARYING vec4 markings;
VARYING float pink;
VARYING vec2 place;
VARYING float grin;

float within(float distance, float softness) { return clamp(0.5 - distance / softness, 0.0, 1.0); }
vec3 linear(vec3 colour) { return pow(colour, vec3(2.2)); }

void MAIN()
{
    vec4 lids = texelFetch(pose, ivec2(2 * side, 0), 0);
    vec3 gaze = texelFetch(pose, ivec2(2 * side + 1, 0), 0).xyz;
    float closed = clamp(lids.x, 0.0, 1.0);
    float smile = clamp(lids.y, 0.0, 1.0);
    float frown = clamp(lids.z, -1.0, 1.0);
    float stare = clamp(lids.w, 0.0, 1.0);
    float outward = place.x * gaze.z;
    float pixel = length(fwidth(place));

    // Shut, the lids meet in a line: hanging in sleep, arched in joy.
    float across = place.x * place.x;
    float arch = 0.3 - 0.8 * across;
    float seam = mix(-0.4 + 0.45 * across, arch, smoothstep(0.3, 0.9, smile));
    float top = 0.95 - abs(frown) * 0.5 + frown * 0.5 * outward - 0.2 * across;
    top -= closed * (1.2 + 0.45 * outward); // half-shut lids droop outwards, or they would look cross
    top = mix(max(top, seam), seam, max(smoothstep(0.6, 1.0, closed), smoothstep(0.65, 1.0, smile)));
    float bottom = min(mix(-0.95 + 0.2 * across, seam, max(smile, closed * closed)), top);
    float opening = max(length(place) - 0.8, max(place.y - top, bottom - place.y) * 0.85);

    vec2 onIris = (place - vec2(gaze.x - 0.22 * gaze.z, gaze.y) * 0.3) / (0.9 - 0.3 * stare);
    vec2 uv = 0.5 + vec2(-0.5, 0.5) * onIris;
    vec3 iris = linear(texture(_MainTex, uv + irisOffset).rgb) * mix(vec3(1.0), _Color.rgb, texture(_MainTex2, uv).r);
    vec3 colour = mix(vec3(0.9, 0.88, 0.86), iris, within(length(onIris) - 1.0, 1.5 * pixel));
    colour *= 0.5 + 0.5 * smoothstep(0.0, 0.5, min(top, 0.8) - place.y);

    vec2 onGlass = place - gaze.xy * 0.1;
    colour = mix(colour, vec3(1.0), within(length(onGlass - vec2(0.24, 0.3)) - 0.2, pixel));
    colour = mix(colour, vec3(1.0), 0.7 * within(length(onGlass - vec2(-0.27, -0.3)) - 0.085, pixel));

    float lash = 0.07 + 0.05 * smoothstep(-0.3, 0.5, place.y) + 0.03 * max(closed, smile);
    colour = mix(lashColor.rgb, colour, within(opening + 0.02, pixel)) * mix(tint.rgb, vec3(1.0), 0.6);

    float shine = max(dot(normalize(normal), halfway), 0.0);
    shine = shine / (28.0 - 27.0 * shine);
    vec3 lid = (linear(texture(_MainTex3, 0.5 + 0.5 * place).rgb) + 0.06 * shine * shine) * light;
    float alpha = within(length(place) - 0.96, 0.06);
    FRAGCOLOR = vec4(pow(mix(lid, colour, within(opening - lash, pixel)), vec3(1.0 / 2.2)), 1.0) * alpha;
}
