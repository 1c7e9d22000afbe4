#!/bin/sh
# Builds the given targets, or everything, with a CMake preset: tools/build.sh PRESET [TARGET...]
set -e
cd "$(dirname "$(readlink -f "$0")")/.."
preset=$1
shift
# If the build fails, looks for files that belong to another user, for example because of `sudo ./run`, and says how to
# repair this.
reportOwner() {
  [ $? = 0 ] && return
  for folder in "$PWD" "$(ccache --get-config cache_dir 2>/dev/null)"; do
    [ -d "$folder" ] || continue
    found=$(find "$folder/build" "$folder" -name .git -prune -o ! -user "$(id -u)" ! -writable \
      -printf '%p belongs to %u' -quit 2>/dev/null) || true
    [ -z "$found" ] && continue
    echo "$found, so $(id -un) can't change it. If the build failed because of this, enter:" >&2
    echo "sudo chown -R $(id -un) '$(echo "$folder" | sed "s/'/'\\\\''/g")'" >&2
  done
}
trap reportOwner EXIT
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
