#!/bin/sh
# Builds with a preset, all or what is named behind it: tools/build.sh release preloading
set -e
cd "$(dirname "$0")/.."
preset=$1
shift
# A build folder knows where it lies, so in a checkout that was moved or copied it begins anew.
home=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' build/$preset/CMakeCache.txt 2>/dev/null) || true
if [ ! -f build/$preset/build.ninja ] || ! [ "$home" -ef . ]; then
  rm -rf build/$preset
  cmake --preset $preset
fi
ninja -C build/$preset "$@"
