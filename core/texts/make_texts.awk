# Turns texts.tsv into the enumeration (-v header=FILE) and the rows (-v source=FILE).

function fail(reason) {
    printf "%s:%d: %s\n", FILENAME, FNR, reason > "/dev/stderr"
    failed = 1
    exit 1
}

function literal(text) {
    gsub(/"/, "\\\"", text)
    return "u\"" text "\""
}

# The compiler would take it for an escape of its own.
function hasStrayBackslash(text) {
    gsub(/\\[\\n]/, "", text)
    return text ~ /\\/
}

BEGIN { FS = "\t" }
FNR == 1 { next }
{
    id = FNR - 2
    if (NF != 4) fail("a row has four columns: id, name, English, Japanese")
    if ($1 != id "") fail("expected id " id ", found " $1)
    if ($2 in ids) fail($2 " is already the name of id " ids[$2])
    if (/\r/) fail("a row ends with LF alone and holds no CR")
    if (hasStrayBackslash($0)) fail("a backslash is followed by n or by another backslash")
    ids[$2] = id
    names[id] = $2
    english[id] = $3
    japanese[id] = $4
    count = id + 1
}

END {
    if (failed) exit 1
    print "// Made from texts.tsv.\n#pragma once\n\nenum class eStringID : int {\n    ErrorId = -1," > header
    for (i = 0; i < count; ++i) print "    " names[i] " = " i "," > header
    print "};\n\n// Each is indexed by id.\nnamespace TextRows {\nconstexpr int count = " count ";" > header
    print "extern const char *const names[count];" > header
    print "extern const char16_t *const english[count];\nextern const char16_t *const japanese[count];\n}" > header

    print "// Made from texts.tsv.\n#include \"core/texts/string_id.h\"\n\nconst char *const TextRows::names[] = {" > source
    for (i = 0; i < count; ++i) print "    \"" names[i] "\"," > source
    print "};\nconst char16_t *const TextRows::english[] = {" > source
    for (i = 0; i < count; ++i) print "    " literal(english[i]) "," > source
    print "};\nconst char16_t *const TextRows::japanese[] = {" > source
    for (i = 0; i < count; ++i) print "    " literal(japanese[i]) "," > source
    print "};" > source
}
