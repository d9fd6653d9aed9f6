# Folders become targets by the names of their files, so adding a file needs no change here:
#   *_test.cpp    one test program for each folder       testing/*     linked into every test, never into the app
#   *.cpp, *.h    the library of the top folder          *.qml         its QML module, Mivo.<Folder>
#   anything else is data, packed into mivo.rcc and found by name through Resources

function(mivo_glob result)
    file(GLOB_RECURSE files RELATIVE ${CMAKE_SOURCE_DIR} CONFIGURE_DEPENDS ${ARGN})
    set(${result} ${files} PARENT_SCOPE)
endfunction()

# AUTOMOC runs again when a file that it knows has changed, but not when the globs have found a new one.
file(GLOB moc_stamps ${CMAKE_BINARY_DIR}/*_autogen/timestamp)
if(moc_stamps)
    file(REMOVE ${moc_stamps})
endif()

function(mivo_capitalise result word)
    string(SUBSTRING ${word} 0 1 head)
    string(SUBSTRING ${word} 1 -1 tail)
    string(TOUPPER ${head} head)
    set(${result} ${head}${tail} PARENT_SCOPE)
endfunction()

# A top folder: its library, its QML module and its data. Further arguments are the libraries it links.
function(mivo_module folder)
    mivo_glob(files ${folder}/*)
    set(product ${files})
    list(FILTER product EXCLUDE REGEX "_test\\.cpp$|/testing/|^standin/packages/|\\.md$")
    set(code ${product})
    set(qml ${product})
    list(FILTER code INCLUDE REGEX "\\.(cpp|h)$")
    list(FILTER qml INCLUDE REGEX "\\.qml$")
    list(FILTER product EXCLUDE REGEX "\\.(cpp|h|qml|tsv|awk|md)$")
    set_property(GLOBAL APPEND PROPERTY MIVO_FILES ${files})
    set_property(GLOBAL APPEND PROPERTY MIVO_DATA ${product})
    set_property(GLOBAL APPEND PROPERTY MIVO_QML ${qml})
    if(NOT code AND NOT qml)
        return()
    endif()

    foreach(file ${qml})
        file(RELATIVE_PATH alias ${CMAKE_SOURCE_DIR}/${folder} ${CMAKE_SOURCE_DIR}/${file})
        file(STRINGS ${file} singleton REGEX "^pragma Singleton")
        set_source_files_properties(${file} PROPERTIES QT_RESOURCE_ALIAS ${alias})
        if(singleton)
            set_source_files_properties(${file} PROPERTIES QT_QML_SINGLETON_TYPE TRUE)
        endif()
    endforeach()

    # qmllint knows C++ base classes and property types only from the modules that this one depends on.
    get_property(earlier GLOBAL PROPERTY MIVO_MODULES)
    get_property(earlier_uris GLOBAL PROPERTY MIVO_URIS)
    mivo_capitalise(name ${folder})
    qt_add_library(${folder} ${MIVO_LIBRARY_KIND})
    qt_add_qml_module(${folder} URI Mivo.${name} VERSION 1.0 RESOURCE_PREFIX /
        NO_PLUGIN NO_CACHEGEN NO_LINT SOURCES ${code} QML_FILES ${qml} DEPENDENCIES QtQuick QtQuick3D ${earlier_uris})
    target_link_libraries(${folder} PUBLIC Qt6::Quick ${ARGN} PRIVATE ${earlier})
    set_target_properties(${folder} PROPERTIES DEFINE_SYMBOL "" POSITION_INDEPENDENT_CODE ON)

    # The generated type registration includes headers by their bare names.
    set(folders ${code})
    list(TRANSFORM folders REPLACE "(.*)/[^/]*" "${CMAKE_SOURCE_DIR}/\\1")
    list(REMOVE_DUPLICATES folders)
    set_source_files_properties(${CMAKE_BINARY_DIR}/${folder}_qmltyperegistrations.cpp
        PROPERTIES INCLUDE_DIRECTORIES "${folders}")

    target_precompile_headers(${folder} REUSE_FROM precompiled)
    set_property(GLOBAL APPEND PROPERTY MIVO_MODULES ${folder})
    set_property(GLOBAL APPEND PROPERTY MIVO_URIS Mivo.${name})
endfunction()

# A target that only holds a precompiled header, so that nothing else has to be built before its users.
function(mivo_precompile target header)
    file(CONFIGURE OUTPUT ${MIVO_GENERATED}/${target}.cpp CONTENT "")
    add_library(${target} OBJECT ${MIVO_GENERATED}/${target}.cpp)
    set_target_properties(${target} PROPERTIES AUTOMOC OFF)
    target_link_libraries(${target} PRIVATE Qt6::Quick)
    target_precompile_headers(${target} PRIVATE ${header})
endfunction()
mivo_precompile(precompiled <cmake/precompiled.h>)

# Resources are found by their bare names. Only web pages and the stand-in's static files are asked for by path.
function(mivo_refuse_namesakes)
    list(FILTER ARGN EXCLUDE REGEX "^ui/web/pages/|^standin/files/")
    foreach(file ${ARGN})
        get_filename_component(name ${file} NAME)
        if(DEFINED "first_${name}")
            message(FATAL_ERROR "Two resources have one name: ${first_${name}} and ${file}")
        endif()
        set("first_${name}" ${file})
    endforeach()
endfunction()

# Data is mapped into memory at run time and never passes through the compiler.
# A file keeps its place beside its module's QML files, so these can name it by a relative address.
function(mivo_pack_data shared_folder)
    get_property(data GLOBAL PROPERTY MIVO_DATA)
    mivo_glob(shared ${shared_folder}/*)
    list(APPEND data ${shared})
    get_property(qml GLOBAL PROPERTY MIVO_QML)
    mivo_refuse_namesakes(${data} ${qml})
    set(entries "<file alias=\"config.json\">${CMAKE_SOURCE_DIR}/config.json</file>\n")
    foreach(file ${data})
        mivo_capitalise(alias ${file})
        string(APPEND entries "<file alias=\"${alias}\">${CMAKE_SOURCE_DIR}/${file}</file>\n")
    endforeach()
    file(CONFIGURE OUTPUT ${MIVO_GENERATED}/data.qrc
        CONTENT "<RCC><qresource prefix=\"/Mivo\">\n${entries}</qresource></RCC>\n")
    set(pack ${CMAKE_RUNTIME_OUTPUT_DIRECTORY}/mivo.rcc)
    add_custom_command(OUTPUT ${pack}
        COMMAND ${CMAKE_COMMAND} -E rm -f ${pack} # An app that is running keeps the old one.
        COMMAND Qt6::rcc --binary --no-compress ${MIVO_GENERATED}/data.qrc -o ${pack}
        DEPENDS ${MIVO_GENERATED}/data.qrc config.json ${data})
    add_custom_target(data DEPENDS ${pack})
endfunction()

function(mivo_link_app target)
    get_property(modules GLOBAL PROPERTY MIVO_MODULES)
    if(MIVO_LIBRARY_KIND STREQUAL STATIC) # Whole, for QML alone names much of them. In this order each comes once.
        list(REVERSE modules)
        foreach(module ${modules})
            set_property(TARGET ${target} PROPERTY LINK_LIBRARY_OVERRIDE_${module} WHOLE_ARCHIVE)
        endforeach()
    endif()
    target_link_libraries(${target} PRIVATE ${modules})
    add_dependencies(${target} data)
endfunction()

# The program is only the launcher, which opens the window and then loads the app as a library.
function(mivo_add_app)
    mivo_glob(code app/*.cpp app/*.h)
    set_property(GLOBAL APPEND PROPERTY MIVO_FILES ${code})
    list(FILTER code EXCLUDE REGEX "_test\\.cpp$|/testing/|/launcher/")
    add_library(mivo-app MODULE ${code})
    set_target_properties(mivo-app PROPERTIES DEFINE_SYMBOL "")
    target_precompile_headers(mivo-app REUSE_FROM precompiled)
    target_link_options(mivo-app PRIVATE LINKER:--exclude-libs,ALL)
    mivo_link_app(mivo-app)

    mivo_glob(launcher app/launcher/*)
    add_executable(mivo ${launcher} engine/support/process.cpp engine/support/resources.cpp)
    target_link_libraries(mivo PRIVATE Qt6::DBus Qt6::Quick)
    target_precompile_headers(mivo REUSE_FROM precompiled)
    add_dependencies(mivo mivo-app)
endfunction()

function(mivo_add_benchmarks)
    mivo_glob(code benchmarks/*.cpp benchmarks/*.h)
    add_executable(benchmarks ${code} app/frame_beat.cpp)
    target_precompile_headers(benchmarks REUSE_FROM precompiled)
    mivo_link_app(benchmarks)
    set_target_properties(benchmarks PROPERTIES EXCLUDE_FROM_ALL $<NOT:$<BOOL:${MIVO_TESTS}>>)
    add_executable(empty-window EXCLUDE_FROM_ALL tools/empty_window/main.cpp)
    target_link_libraries(empty-window PRIVATE Qt6::Quick)
    add_dependencies(benchmarks mivo empty-window)
endfunction()

# Without a display Qt leaves 3D out, and with it the faults that it has there. So a folder with a 3D view runs twice.
function(mivo_add_drawn_test folder target)
    file(GLOB scenes ${folder}/*.qml)
    foreach(scene ${scenes})
        file(STRINGS ${scene} views REGEX "(SceneView|View3D) {")
        if(views)
            add_test(NAME drawn/${folder} COMMAND xvfb-run -a -s "-screen 0 1280x1600x24"
                env MIVO_SHOTS=${CMAKE_BINARY_DIR}/screenshots $<TARGET_FILE:${target}> --gtest_brief=1)
            set_tests_properties(drawn/${folder} PROPERTIES TIMEOUT 1800 PROCESSORS 2)
            return()
        endif()
    endforeach()
endfunction()

# The whole app's tests take longest, so they run in parts, side by side.
function(mivo_add_test_run folder target)
    if(NOT folder STREQUAL app)
        add_test(NAME ${folder} COMMAND ${target} --gtest_brief=1)
        set_tests_properties(${folder} PROPERTIES TIMEOUT 1200)
        return()
    endif()
    set(parts 11)
    foreach(part RANGE 1 ${parts})
        math(EXPR index "${part} - 1")
        add_test(NAME app/part-${part} COMMAND ${target} --gtest_brief=1)
        set_tests_properties(app/part-${part} PROPERTIES TIMEOUT 1200 COST 500
            ENVIRONMENT "GTEST_TOTAL_SHARDS=${parts};GTEST_SHARD_INDEX=${index}")
    endforeach()
endfunction()

function(mivo_add_tests)
    find_package(GTest REQUIRED)
    get_property(files GLOBAL PROPERTY MIVO_FILES)
    mivo_precompile(precompiled_for_tests <cmake/precompiled_for_tests.h>)
    target_link_libraries(precompiled_for_tests PRIVATE GTest::gtest)

    set(support ${files})
    list(FILTER support INCLUDE REGEX "/testing/.*\\.(cpp|h)$")
    add_library(testing OBJECT ${support})
    get_property(modules GLOBAL PROPERTY MIVO_MODULES)
    target_link_libraries(testing PUBLIC Qt6::Test GTest::gtest ${modules})
    target_precompile_headers(testing REUSE_FROM precompiled_for_tests)

    set(tests ${files})
    list(FILTER tests INCLUDE REGEX "_test\\.cpp$")
    list(FILTER tests EXCLUDE REGEX "/testing/")
    foreach(file ${tests})
        get_filename_component(folder ${file} DIRECTORY)
        string(REPLACE / _ target ${folder}_test)
        if(NOT TARGET ${target})
            add_executable(${target})
            target_link_libraries(${target} PRIVATE testing)
            target_precompile_headers(${target} REUSE_FROM precompiled_for_tests)
            mivo_link_app(${target})
            # A changed library needs no new link; the app's own link still finds what is missing.
            set_target_properties(${target} PROPERTIES LINK_DEPENDS_NO_SHARED ON)
            mivo_add_test_run(${folder} ${target})
            mivo_add_drawn_test(${folder} ${target})
        endif()
        target_sources(${target} PRIVATE ${file})
    endforeach()
    # The program itself is no library.
    target_sources(app_test PRIVATE app/closing.cpp app/frame_beat.cpp)

    find_program(QMLLINT qmllint HINTS ${QT6_INSTALL_PREFIX}/${QT6_INSTALL_BINS} NO_DEFAULT_PATH REQUIRED)
    foreach(module ${modules})
        add_test(NAME qmllint/${module}
            COMMAND ${CMAKE_SOURCE_DIR}/tools/lint-qml ${QMLLINT} ${QT_QML_OUTPUT_DIRECTORY} ${module})
    endforeach()
    add_test(NAME floors COMMAND ${CMAKE_SOURCE_DIR}/tools/check-floors)
    # Other versions would write some lines otherwise.
    execute_process(COMMAND clang-format --version OUTPUT_VARIABLE formatter)
    if(formatter MATCHES "version 14")
        add_test(NAME format COMMAND ${CMAKE_SOURCE_DIR}/tools/check-format)
    endif()
    foreach(way spoken first-run en ja)
        add_test(NAME app/${way} COMMAND ${CMAKE_SOURCE_DIR}/tools/walk-app
            $<TARGET_FILE:mivo> ${way} ${CMAKE_BINARY_DIR}/screenshots/${way})
        # They take longest, so they start first.
        set_tests_properties(app/${way} PROPERTIES TIMEOUT 1800 PROCESSORS 2 COST 1000)
    endforeach()
endfunction()
