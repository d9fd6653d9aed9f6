# Compiler settings. They are the same for every target, so that all share one precompiled header.

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_AUTOMOC ON)
set(CMAKE_AUTOGEN_ORIGIN_DEPENDS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bin)
set(CMAKE_LIBRARY_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bin)
set(CMAKE_LINK_DEPENDS_NO_SHARED ON) # A changed .cpp links its own library anew, and not all above it.
set(QT_QML_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/qml)
set(MIVO_GENERATED ${CMAKE_BINARY_DIR}/generated)

find_program(CCACHE ccache)
if(CCACHE)
    set(CMAKE_CXX_COMPILER_LAUNCHER ${CCACHE})
endif()
# A system update dates its headers anew, changed or not. Without this, each would make the precompiled one unusable.
add_compile_options("SHELL:-Xclang -fno-pch-timestamp")

include_directories(${CMAKE_SOURCE_DIR} ${MIVO_GENERATED})
add_compile_definitions(MIVO_DEVELOPER=$<BOOL:${MIVO_DEVELOPER}>)
add_compile_definitions(QT_WARN_DEPRECATED_UP_TO=0x060400) # What a later Qt would have instead isn't in 6.4.
add_compile_options(-fPIC -Wall -Wextra -Wno-missing-field-initializers -Werror)

add_link_options(-fuse-ld=lld LINKER:--no-undefined)

if(MIVO_TESTS)
    # A change links one library again, not every test. QML alone names much of them, so programs load them all.
    set(MIVO_LIBRARY_KIND SHARED)
    add_link_options(LINKER:--no-as-needed)

    # Clang 14 miscompiles coroutines under the function check, and the web engine's items can't pass the vptr check.
    set(sanitizers -fsanitize=address,undefined -fno-sanitize=function,vptr -fno-sanitize-recover=undefined)
    add_compile_options(${sanitizers} -gline-tables-only -fno-omit-frame-pointer)
    add_link_options(${sanitizers} -shared-libsan) # A library has its functions from there, not from the program.
    execute_process(COMMAND ${CMAKE_CXX_COMPILER} -rtlib=compiler-rt -print-libgcc-file-name
        OUTPUT_VARIABLE runtime OUTPUT_STRIP_TRAILING_WHITESPACE)
    cmake_path(GET runtime PARENT_PATH CMAKE_BUILD_RPATH)
else()
    # In one piece the app loads sooner: the loader has none of its symbols to look up.
    set(MIVO_LIBRARY_KIND STATIC)
    add_link_options(LINKER:--as-needed,--gc-sections)
endif()
