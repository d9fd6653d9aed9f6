// Lays each spot on the floor below its bone: the higher that is, the fainter.
VARYING vec2 place;
VARYING float strength;

void MAIN()
{
    int texel = 4 + 2 * int(TANGENT.x + 0.5);
    vec4 q = texelFetch(pose, ivec2(texel, 0), 0);
    vec3 middle = VERTEX + 2.0 * cross(q.xyz, cross(q.xyz, VERTEX) + q.w * VERTEX)
        + texelFetch(pose, ivec2(texel + 1, 0), 0).xyz;
    float radius = NORMAL.x;
    place = UV1;
    strength = 0.5 / (1.0 + pow(middle.y / radius, 2.0));
    POSITION = MODELVIEWPROJECTION_MATRIX * vec4(middle.x + place.x * radius, 0.25, middle.z - place.y * radius, 1.0);
}
