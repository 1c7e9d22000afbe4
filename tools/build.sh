#!/bin/sh
# Builds the given targets, or everything, with a CMake preset: tools/build.sh PRESET [TARGET...]
set -e
cd "$(dirname "$(readlink -f "$0")")/.."
preset=$1
shift
# Two builds of the same folder would break each other, for example if ./run is started twice. Lock the folder, not a
# file in it, because some network drives don't support file locks.
mkdir -p build/$preset
exec 9<build/$preset
flock -n 9 || { echo "waiting for another build of the same folder" >&2; flock 9; }
# A build folder contains absolute paths. If the checkout has been moved or copied, delete its contents and start over.
home=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' build/$preset/CMakeCache.txt 2>/dev/null) || true
if [ ! -f build/$preset/build.ninja ] || ! [ "$home" -ef . ]; then
  find build/$preset/ -mindepth 1 -delete
  cmake --preset $preset
fi
ninja -C build/$preset "$@"
