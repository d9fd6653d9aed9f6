# The table of texts becomes eStringID and its rows. The header is touched only when the ids change,
# so that correcting a text compiles one file.

set(texts ${MIVO_GENERATED}/core/texts)
set(generator ${CMAKE_SOURCE_DIR}/core/texts/make_texts.awk)
set(table ${CMAKE_SOURCE_DIR}/core/texts/texts.tsv)
file(MAKE_DIRECTORY ${texts})

add_custom_command(OUTPUT ${texts}/text_rows.cpp BYPRODUCTS ${texts}/string_id.h
    COMMAND awk -v header=${texts}/string_id.new -v source=${texts}/text_rows.cpp -f ${generator} ${table}
    COMMAND ${CMAKE_COMMAND} -E copy_if_different ${texts}/string_id.new ${texts}/string_id.h
    DEPENDS ${generator} ${table})
add_custom_target(texts DEPENDS ${texts}/text_rows.cpp)
set_source_files_properties(${texts}/text_rows.cpp PROPERTIES SKIP_AUTOGEN ON)
target_sources(core PRIVATE ${texts}/text_rows.cpp)
add_dependencies(precompiled texts)

# For the generator's test. Not a -D switch: the compiler cache makes the paths in those relative.
file(CONFIGURE OUTPUT ${texts}/text_generator.h CONTENT "#define TEXT_GENERATOR \"${generator}\"\n")
