include_directories(${CMAKE_SOURCE_DIR})
# g++ 12 sees overlaps where strings are joined. Controls hide the Create of CWnd on purpose.
add_compile_options(-Wall -Wextra -Wconversion -Wno-restrict -Wno-overloaded-virtual)
if(PELTA_SANITIZE)
    add_compile_options(-Werror) # not for who only wants to use Pelta: the next compiler warns anew
    add_compile_definitions(_GLIBCXX_ASSERTIONS)
    add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=all -fno-omit-frame-pointer -O1 -g1
                        -Wno-maybe-uninitialized) # a false alarm of g++ 12 in instrumented code
    add_link_options(-fsanitize=address,undefined)
endif()

# Programs and libraries stand together, as in an installation.
set(PELTA_PROGRAMS ${CMAKE_BINARY_DIR}/Pelta)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${PELTA_PROGRAMS})
set(CMAKE_LIBRARY_OUTPUT_DIRECTORY ${PELTA_PROGRAMS})
set(CMAKE_BUILD_RPATH_USE_ORIGIN ON)

# Every room but the desktop layer keeps its narrow literals in the system's code page.
function(pelta_codepage target)
    target_compile_options(${target} PRIVATE -fexec-charset=CP949)
endfunction()

function(pelta_hidden_library name kind)
    cmake_parse_arguments(ARG "" "" "SOURCES;LINKS" ${ARGN})
    add_library(${name} ${kind} ${ARG_SOURCES})
    set_target_properties(${name} PROPERTIES CXX_VISIBILITY_PRESET hidden VISIBILITY_INLINES_HIDDEN ON)
    target_link_libraries(${name} PUBLIC ${ARG_LINKS})
    pelta_codepage(${name})
endfunction()

# pelta_library(Name SOURCES ... LINKS ...): a deliverable; only what it marks PELTA_EXPORT is seen outside.
function(pelta_library name)
    pelta_hidden_library(${name} SHARED ${ARGN})
    target_link_libraries(${name} PUBLIC Desktop)
endfunction()

# pelta_parts(Name SOURCES ... LINKS ...): sources that several deliverables compile in. Those bring the desktop layer.
function(pelta_parts name)
    pelta_hidden_library(${name} STATIC ${ARGN})
endfunction()

# pelta_program(Name SOURCES ... LINKS ... [ALONE]). ALONE: it holds all it needs, the desktop layer too, and runs whatever has
# become of the libraries beside it.
function(pelta_program name)
    cmake_parse_arguments(ARG "ALONE" "" "SOURCES;LINKS" ${ARGN})
    set(layer Desktop)
    if(ARG_ALONE)
        set(layer DesktopParts)
    endif()
    add_executable(${name} ${ARG_SOURCES})
    if(PELTA_SANITIZE)
        target_sources(${name} PRIVATE ${CMAKE_SOURCE_DIR}/tests/support/sanitizers.cpp)
    endif()
    target_link_libraries(${name} PRIVATE ${layer} ${ARG_LINKS})
    pelta_codepage(${name})
endfunction()

# pelta_test(name SOURCES ... LINKS ... [DISPLAY] [UTF8] [ONE_FORM]): GoogleTest with the desktop up, without a display; DISPLAY:
# under a virtual X server with a window manager, for real input. UTF8: for tests of the layer's own sources that see Qt.
# Each has a folder of its own: a program's settings and logs stand beside it.
# What talks to the stand-ins runs once more, as name-forms, while the operator's server answers in its other forms
# (outside/operator/forms.h). ONE_FORM: that takes long and would show nothing new.
function(pelta_test name)
    cmake_parse_arguments(ARG "DISPLAY;UTF8;ONE_FORM" "" "SOURCES;LINKS" ${ARGN})
    if(NOT PELTA_TESTS)
        return()
    endif()
    add_executable(${name} ${ARG_SOURCES})
    target_link_libraries(${name} PRIVATE TestMain Desktop GTest::gtest GTest::gmock ${ARG_LINKS})
    target_compile_options(${name} PRIVATE -O0)
    set_target_properties(${name} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/tests/installations/${name})
    if(NOT ARG_UTF8)
        pelta_codepage(${name})
    endif()
    set(display)
    if(ARG_DISPLAY)
        set(display ${CMAKE_SOURCE_DIR}/tests/support/with-display)
    endif()
    set(runs ${name})
    if(ServerTesting IN_LIST ARG_LINKS AND NOT ARG_ONE_FORM)
        list(APPEND runs ${name}-forms)
    endif()
    get_filename_component(room ${CMAKE_CURRENT_SOURCE_DIR} NAME)
    foreach(run ${runs})
        add_test(NAME ${run} COMMAND ${display} $<TARGET_FILE:${name}>)
        set_tests_properties(${run} PROPERTIES TIMEOUT 300 LABELS ${room} ENVIRONMENT QT_QPA_PLATFORM=offscreen
                             RESOURCE_LOCK ${name}) # as both use this folder
    endforeach()
    if(TEST ${name}-forms)
        set_property(TEST ${name}-forms APPEND PROPERTY ENVIRONMENT PELTA_OTHER_FORMS=1)
    endif()
endfunction()
