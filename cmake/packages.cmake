# The package tool, and the content directories that it builds from standin/packages for the stand-in to serve.

# It takes only the sources it needs, so that a change elsewhere in the app doesn't rebuild the packages.
add_executable(mivo-pack tools/pack/main.cpp
    server/packages/asset_bundle_master.cpp server/packages/package_archive.cpp server/packages/package_builder.cpp
    core/json/json_reader.cpp core/json/json_record.cpp core/json/json_value.cpp core/json/json_writer.cpp
    engine/support/log.cpp)
set_target_properties(mivo-pack PROPERTIES AUTOMOC OFF)
target_link_libraries(mivo-pack PRIVATE Qt6::Quick OpenSSL::Crypto ZLIB::ZLIB)
target_precompile_headers(mivo-pack REUSE_FROM precompiled)

mivo_glob(directories standin/packages/*)
list(FILTER directories INCLUDE REGEX "^standin/packages/[^/]+/")
list(TRANSFORM directories REPLACE "^standin/packages/([^/]+)/.*" "\\1")
list(REMOVE_DUPLICATES directories)

set(masters)
foreach(directory ${directories})
    mivo_glob(sources standin/packages/${directory}/*)
    set(listing ${MIVO_GENERATED}/packages/${directory}.txt) # Changes when a file is taken away.
    file(CONFIGURE OUTPUT ${listing} CONTENT "${sources}")
    set(target ${CMAKE_RUNTIME_OUTPUT_DIRECTORY}/packages/${directory})
    add_custom_command(OUTPUT ${target}/assetbundlemaster.json
        COMMAND ${CMAKE_COMMAND} -E rm -rf ${target}
        COMMAND mivo-pack ${CMAKE_SOURCE_DIR}/standin/packages/${directory} ${target}
        DEPENDS mivo-pack ${listing} ${sources})
    list(APPEND masters ${target}/assetbundlemaster.json)
endforeach()
add_custom_target(packages DEPENDS ${masters})
add_dependencies(data packages)
