# The compiler flags for all code. Signed integers wrap, and floating-point operations are never fused or reordered,
# because the game's rules depend on exact single-precision results.
set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_CXX_SCAN_FOR_MODULES OFF)

add_compile_options(-fwrapv -ffp-contract=off -fno-fast-math)

# Clang lacks the header for call stacks, so it uses GCC's. Precompiled headers must not depend on the dates of files.
if(CMAKE_CXX_COMPILER_ID STREQUAL Clang)
  execute_process(COMMAND gcc -print-file-name=include OUTPUT_VARIABLE headers OUTPUT_STRIP_TRAILING_WHITESPACE)
  add_compile_options("SHELL:-idirafter ${headers}" "SHELL:-Xclang -fno-pch-timestamp")
endif()

option(JOIN_FOLDERS "Compile each folder as one source: a full build takes a third of the time, but a small change takes longer" OFF)

option(SANITIZE "AddressSanitizer and UndefinedBehaviorSanitizer" OFF)
if(SANITIZE)
  # Leaves out checks that AddressSanitizer also makes: they would take almost half of the compile time.
  # -fPIC is for the library `whole_game`. CMake's own property for it would give programs other options than libraries,
  # so they could not share precompiled headers.
  add_compile_options(-fPIC -g1 -fsanitize=address,undefined -fno-sanitize=vptr,null,alignment,object-size,function
    -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
  add_link_options(-fsanitize=address,undefined)
  set(CMAKE_LINK_DEPENDS_NO_SHARED ON)  # a changed `whole_game` needs no new links of the programs
endif()

option(FUZZ "Programs for tests/fuzz/run" OFF)
if(FUZZ)
  add_compile_options(-fsanitize=fuzzer-no-link)
endif()

# Precompiled headers contain absolute paths, so checkouts share compiler results only if they are mounted at the same
# path: see scripts/at-one-path.
find_program(CCACHE ccache)
if(CCACHE)
  set(launcher env CCACHE_DEPEND=1 CCACHE_INODECACHE=1
      CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${CCACHE})
  set(CMAKE_C_COMPILER_LAUNCHER ${launcher})
  set(CMAKE_CXX_COMPILER_LAUNCHER ${launcher})
endif()

find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()
