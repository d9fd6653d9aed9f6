# Puts the app into the desktop's menu, as the program that opens mivo:// links.

install(TARGETS mivo mivo-app DESTINATION lib/mivo)
install(FILES ${CMAKE_RUNTIME_OUTPUT_DIRECTORY}/mivo.rcc DESTINATION lib/mivo)
install(DIRECTORY ${CMAKE_RUNTIME_OUTPUT_DIRECTORY}/packages DESTINATION lib/mivo)
install(FILES assets/pictures/mivo_face.svg DESTINATION share/icons/hicolor/scalable/apps RENAME mivo.svg)

# It names the program's full path, as a desktop may not look into the PATH of the owner's shell.
set(entry ${CMAKE_SOURCE_DIR}/app/launcher/mivo.desktop.in)
install(CODE "set(entry \"${entry}\")")
install(CODE [[
    set(applications "$ENV{DESTDIR}${CMAKE_INSTALL_PREFIX}/share/applications")
    configure_file("${entry}" "${applications}/mivo.desktop" @ONLY)
    find_program(register_links update-desktop-database)
    if(register_links AND NOT DEFINED ENV{DESTDIR})
        execute_process(COMMAND "${register_links}" "${applications}")
    elseif(NOT DEFINED ENV{DESTDIR})
        message("mivo:// links open the app once update-desktop-database has run, from the package desktop-file-utils")
    endif()
]])
