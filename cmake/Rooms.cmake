# A "room" is a folder of src/ that is built as a library of its own; `base` is the folder engine/base. The sources of a
# room call only this room and earlier ones, so a program needs no later ones.
set(GAME_ROOMS base engine protocol config core assets ui storage account net guides map features lifecycle tools)

# Builds the current folder, without the sub-folder EXCEPT, as an object library. Its object files are always linked
# completely, so that classes can register themselves from their own source file.
function(add_room name)
  cmake_parse_arguments(ROOM "" "EXCEPT" "LINK" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS *.cpp)
  if(ROOM_EXCEPT)
    list(FILTER sources EXCLUDE REGEX "/${ROOM_EXCEPT}/")
  endif()
  add_library(${name} OBJECT ${sources})
  target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR}/src)
  target_compile_options(${name} PRIVATE -Wall -Wextra -Wno-missing-field-initializers)
  target_link_libraries(${name} PUBLIC ${ROOM_LINK})
  join_folders(${name})
endfunction()

# With JOIN_FOLDERS, compiles the sources of each folder as one. Sources of the same folder must therefore not use the
# same local names. Generated sources and those with their own compiler options are compiled separately.
function(join_folders target)
  if(NOT JOIN_FOLDERS)
    return()
  endif()
  set_target_properties(${target} PROPERTIES UNITY_BUILD ON UNITY_BUILD_MODE GROUP)
  get_target_property(sources ${target} SOURCES)
  list(FILTER sources INCLUDE REGEX "[.]cpp$")
  foreach(source ${sources})
    cmake_path(GET source PARENT_PATH folder)
    cmake_path(RELATIVE_PATH folder BASE_DIRECTORY ${CMAKE_SOURCE_DIR})
    string(MAKE_C_IDENTIFIER ${folder} group)
    set_source_files_properties(${source} TARGET_DIRECTORY ${target} PROPERTIES UNITY_GROUP ${group})
  endforeach()
endfunction()

# Precompiles headers twice: as the target NAME, and together with all messages as NAME_and_messages.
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

# Uses the headers that `add_precompiled` has compiled for the sources of a target. Only sources that include the
# messages get those with messages, so that a changed message recompiles no others. After adding that include to a
# source, run CMake again.
function(precompile target name)
  get_target_property(is_joined ${target} UNITY_BUILD)
  if(is_joined)
    target_precompile_headers(${target} REUSE_FROM ${name}_and_messages)
    return()
  endif()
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

# Links these rooms, and the libraries that they need, into a program. Test programs for the whole game use the library
# `whole_game` instead, if this build has it.
function(link_rooms program)
  set(rooms ${ARGN})
  if(TARGET whole_game AND tools IN_LIST rooms)
    list(REMOVE_ITEM rooms ${GAME_ROOMS} server)
    list(PREPEND rooms whole_game)
  endif()
  target_link_libraries(${program} PRIVATE ${rooms})
endfunction()

function(compile_as_test name)
  precompile(${name} precompiled_for_tests)
  target_include_directories(${name} PRIVATE ${CMAKE_SOURCE_DIR}/tests)
  target_compile_options(${name} PRIVATE -Wall -Wextra -Wno-missing-field-initializers)
  target_compile_definitions(${name} PRIVATE SOURCE_DIR="${CMAKE_SOURCE_DIR}")
endfunction()

# Adds a test program for a folder of tests/. Each test runs in a process of its own.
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
  # Disabled tests are those that scripts or other tests start.
  gtest_discover_tests(${name} DISCOVERY_MODE PRE_TEST DISCOVERY_TIMEOUT 120 TEST_FILTER "-*DISABLED_*"
                       PROPERTIES TIMEOUT 900)
endfunction()
