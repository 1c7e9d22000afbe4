# A package is a folder of sources that is compiled to an object library. A static library wouldn't work, because the
# linker would drop classes that are only used through their registration. The tests of a package are in the same folder
# below tests/ and are linked into one program.

find_package(PkgConfig REQUIRED)
find_package(GTest REQUIRED)
find_package(Threads REQUIRED)
find_package(pugixml REQUIRED)
pkg_check_modules(GCRYPT REQUIRED IMPORTED_TARGET libgcrypt)
pkg_check_modules(SQLITE REQUIRED IMPORTED_TARGET sqlite3)
pkg_check_modules(BULLET REQUIRED IMPORTED_TARGET bullet)
pkg_check_modules(PICTURE REQUIRED IMPORTED_TARGET epoxy egl freetype2)
pkg_check_modules(SOUND REQUIRED IMPORTED_TARGET openal sndfile)
pkg_check_modules(NET REQUIRED IMPORTED_TARGET libcurl)
pkg_check_modules(SDL REQUIRED IMPORTED_TARGET sdl2)
# The macro that SDL defines would make the precompiled header unusable.
set_target_properties(PkgConfig::SDL PROPERTIES INTERFACE_COMPILE_OPTIONS "")

option(SANITIZE "Build with the address and undefined-behaviour sanitizers" OFF)
add_compile_options(-Wall -Wextra -Wno-missing-field-initializers -ffp-contract=off)
if(CMAKE_CXX_COMPILER_VERSION VERSION_LESS 13)
  add_compile_options(-Werror)  # later versions of g++ also warn about correct code
endif()
include_directories(${CMAKE_SOURCE_DIR})
if(SANITIZE)
  # Frame pointers are needed to report where leaked memory was allocated.
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
  add_link_options(-fsanitize=address,undefined)
endif()
find_program(CCACHE ccache)
if(CCACHE)
  # Share the cache between checkouts, and between ./run and ./test, which use different locales. This includes the
  # precompiled header, because relative paths are used. The inode cache keeps ccache from reading that header (73 MB)
  # again for every file.
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1
      CCACHE_INODECACHE=1 CCACHE_SLOPPINESS=locale,pch_defines,time_macros ${CCACHE})
  add_compile_options(-fpch-preprocess)
endif()
find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()
enable_testing()

# The path of the project for file(GLOB), with its brackets escaped. Don't use relative patterns, because CMake would
# put the unescaped path in front of them.
string(REGEX REPLACE "([][*?])" "[\\1]" here "${CMAKE_SOURCE_DIR}")

# Prelude.h is precompiled once, as part of engine/core.
set(CMAKE_PCH_PROLOGUE "")  # by default, CMake suppresses warnings in the header
function(_prelude name)
  if(name STREQUAL engine_core)
    target_precompile_headers(${name} PRIVATE <engine/core/Prelude.h>)
    # ccache preprocesses the header to find it in its cache. Without this option, g++ would use the version that was
    # compiled last instead of reading the header.
    set_source_files_properties(${CMAKE_BINARY_DIR}/CMakeFiles/${name}.dir/cmake_pch.hxx.cxx PROPERTIES
                                COMPILE_OPTIONS $<$<CXX_COMPILER_ID:GNU>:-fno-pch-preprocess>)
    # By default, ccache ignores changes in comments. But g++ reads a header again, and reports that everything in it is
    # defined twice, if its text has changed since it was precompiled. So include the text of the headers in the hash.
    if(CCACHE)
      file(GLOB headers CONFIGURE_DEPENDS ${here}/engine/core/*.h)
      list(JOIN headers ":" headers)
      set(launcher ${CMAKE_CXX_COMPILER_LAUNCHER})
      list(INSERT launcher 3 CCACHE_EXTRAFILES=${headers})
      set_target_properties(${name} PROPERTIES CXX_COMPILER_LAUNCHER "${launcher}")
    endif()
  else()
    target_precompile_headers(${name} REUSE_FROM engine_core)
  endif()
endfunction()

# Returns the object libraries of the given packages. They may be defined later, because the game's packages depend on
# each other.
function(_targets out)
  set(all)
  foreach(folder ${ARGN})
    string(REPLACE "/" "_" name ${folder})
    list(APPEND all $<$<TARGET_EXISTS:${name}>:${name}>)
  endforeach()
  set(${out} ${all} PARENT_SCOPE)
endfunction()

add_library(test_main OBJECT tests/main.cpp)
target_link_libraries(test_main PUBLIC GTest::gtest)

# Registers a test program that uses tests/main.cpp, with its arguments.
function(add_tests name)
  add_test(NAME ${name} COMMAND ${ARGN} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
  set_tests_properties(${name} PROPERTIES TIMEOUT 1800 SKIP_RETURN_CODE 77)
endfunction()

# Runs one test suite of a package as a separate test with its own line in the results.
function(test_apart name folder suite)
  string(REPLACE "/" "_" program test_${folder})
  add_tests(${name} ${program} --gtest_filter=${suite}.*)
  set_tests_properties(${folder} PROPERTIES ENVIRONMENT GTEST_FILTER=-${suite}.*)
endfunction()

function(package folder)
  cmake_parse_arguments(P "" "" "NEEDS;LINK" ${ARGN})
  string(REPLACE "/" "_" name ${folder})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${here}/${folder}/*.cpp)
  if(NOT sources)
    return()
  endif()
  add_library(${name} OBJECT ${sources})
  _prelude(${name})
  target_link_libraries(${name} PUBLIC ${P_LINK} Threads::Threads)

  file(GLOB_RECURSE tests CONFIGURE_DEPENDS ${here}/tests/${folder}/*.cpp)
  if(tests)
    _targets(needed ${folder} ${P_NEEDS})
    add_executable(test_${name} ${tests})
    _prelude(test_${name})
    target_link_libraries(test_${name} ${needed} test_main)
    add_tests(${folder} test_${name})
  endif()
endfunction()

function(program name folder)
  cmake_parse_arguments(P "" "" "NEEDS;LINK" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${here}/${folder}/*.cpp)
  if(NOT sources)
    return()
  endif()
  _targets(needed ${P_NEEDS})
  add_executable(${name} ${sources})
  _prelude(${name})
  target_link_libraries(${name} ${needed} ${P_LINK})
endfunction()
