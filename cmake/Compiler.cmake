# One set of compiler flags for the whole tree. Signed integers wrap and floats are never fused or
# reordered, because single-precision results are part of the game's rules.
set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_CXX_SCAN_FOR_MODULES OFF)

add_compile_options(-fwrapv -ffp-contract=off -fno-fast-math)

# Clang has no header of its own for call stacks; and the precompiled header must not change with a file's date.
if(CMAKE_CXX_COMPILER_ID STREQUAL Clang)
  execute_process(COMMAND gcc -print-file-name=include OUTPUT_VARIABLE headers OUTPUT_STRIP_TRAILING_WHITESPACE)
  add_compile_options("SHELL:-idirafter ${headers}" "SHELL:-Xclang -fno-pch-timestamp")
endif()

option(JOIN_FOLDERS "Compile each folder as one source: a third of the work for the whole, more for a small change" OFF)

option(SANITIZE "AddressSanitizer and UndefinedBehaviorSanitizer" OFF)
if(SANITIZE)
  set(CMAKE_CXX_FLAGS "")  # the same flags in every checkout, so that compiler results are shared
  # Checks that AddressSanitizer makes as well are left out: they cost almost half of the compile time.
  add_compile_options(-g1 -fsanitize=address,undefined -fno-sanitize=vptr,null,alignment,object-size,function
    -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
  add_link_options(-fsanitize=address,undefined)
endif()

option(FUZZ "Programs for tests/fuzz/run" OFF)
if(FUZZ)
  add_compile_options(-fsanitize=fuzzer-no-link)
endif()

# A precompiled header holds whole paths, so only checkouts at one path share their results: see scripts/at-one-path.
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
