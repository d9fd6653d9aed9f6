// Looks each direction up in the photo, which covers only a part of the panorama.
VARYING vec3 direction;

void MAIN()
{
    const float pi = 3.14159265;
    vec3 way = normalize(direction);
    vec2 inPanorama = vec2(atan(way.x, -way.z) / (2.0 * pi), asin(way.y) / pi) + 0.5;
    vec2 inPhoto = (inPanorama - coveredArea.xy) / coveredArea.zw;
    bool isCovered = inPhoto == clamp(inPhoto, 0.0, 1.0);
    FRAGCOLOR = vec4(isCovered ? texture(_MainTex, inPhoto).rgb : vec3(0.0), 1.0);
}
