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
  join_folders(${name})
  set_property(GLOBAL APPEND PROPERTY ROOMS ${name})
endfunction()

# Compiles the sources of a folder as one, where the build asks for that. Files of one folder therefore have no local names in
# common; a new file cannot disturb other folders. Generated sources and those with options of their own stay alone.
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
  # A disabled test is one that scripts or other tests start.
  gtest_discover_tests(${name} DISCOVERY_MODE PRE_TEST DISCOVERY_TIMEOUT 120 TEST_FILTER "-*DISABLED_*"
                       PROPERTIES TIMEOUT 900)
endfunction()
