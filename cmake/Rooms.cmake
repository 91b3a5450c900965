# The rooms of the game. They call each other both ways through their sources, so a program links them all.
set(GAME_ROOMS engine core config storage net ui assets map monsters account features tools)

# A room is a folder of sources that is built as one object library: all of it is linked, so that
# classes register themselves from their own source file.
function(add_room name)
  cmake_parse_arguments(ROOM "" "" "LINK" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS *.cpp)
  if(NOT sources)
    return()
  endif()
  add_library(${name} OBJECT ${sources})
  target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR}/src)
  target_compile_options(${name} PRIVATE -Wall -Wextra -Wno-missing-field-initializers)
  target_link_libraries(${name} PUBLIC ${ROOM_LINK})
  set_property(GLOBAL APPEND PROPERTY ROOMS ${name})
endfunction()

# Headers that are compiled once: as NAME alone, as NAME_and_messages together with every message.
function(add_precompiled name)
  cmake_parse_arguments(ARG "" "" "HEADERS;LINK" ${ARGN})
  file(CONFIGURE OUTPUT ${name}.cpp CONTENT "")
  foreach(target ${name} ${name}_and_messages)
    add_library(${target} OBJECT ${CMAKE_CURRENT_BINARY_DIR}/${name}.cpp)
    target_precompile_headers(${target} PRIVATE ${ARG_HEADERS})
    target_link_libraries(${target} PRIVATE ${ARG_LINK})
  endforeach()
  target_precompile_headers(${name}_and_messages PRIVATE ${CMAKE_SOURCE_DIR}/src/protocol/messages.h)
endfunction()

# Gives the sources of a target what `add_precompiled` has compiled. The messages go only to those that include them, so that
# a change to a message compiles no others. A source that begins to include them is found when CMake runs next.
function(precompile target name)
  target_precompile_headers(${target} REUSE_FROM ${name})
  get_target_property(folder ${name}_and_messages BINARY_DIR)
  set(header ${folder}/CMakeFiles/${name}_and_messages.dir/cmake_pch.hxx)
  get_target_property(sources ${target} SOURCES)
  foreach(source ${sources})
    file(STRINGS ${source} uses_messages LIMIT_COUNT 1 REGEX "^#include \"protocol/messages[.]h\"")
    if(uses_messages)
      set_source_files_properties(${source} TARGET_DIRECTORY ${target} PROPERTIES
        SKIP_PRECOMPILE_HEADERS ON COMPILE_OPTIONS "-include;${header}" OBJECT_DEPENDS ${header}.pch)
    endif()
  endforeach()
endfunction()

# Links rooms with everything that they need into a program.
function(link_rooms program)
  foreach(room ${ARGN})
    if(TARGET ${room})
      target_link_libraries(${program} PRIVATE ${room})
    endif()
  endforeach()
endfunction()

function(compile_as_test name)
  precompile(${name} precompiled_for_tests)
  target_include_directories(${name} PRIVATE ${CMAKE_SOURCE_DIR}/tests)
  target_compile_options(${name} PRIVATE -Wall -Wextra -Wno-missing-field-initializers)
  target_compile_definitions(${name} PRIVATE SOURCE_DIR="${CMAKE_SOURCE_DIR}")
endfunction()

# One test program for a folder below tests/; each of its tests runs in a process of its own.
function(add_room_test name)
  cmake_parse_arguments(TEST "" "FOLDER" "ROOMS" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/${TEST_FOLDER}/*.cpp)
  list(FILTER sources EXCLUDE REGEX "(samples|facts)\\.cpp$")
  if(NOT sources)
    return()
  endif()
  add_executable(${name} ${sources})
  compile_as_test(${name})
  link_rooms(${name} ${TEST_ROOMS})
  target_link_libraries(${name} PRIVATE unexpected_errors GTest::gmock_main)
  gtest_discover_tests(${name} DISCOVERY_MODE PRE_TEST PROPERTIES TIMEOUT 900)
endfunction()
