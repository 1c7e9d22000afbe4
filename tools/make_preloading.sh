#!/bin/bash
# Writes the preloading tables of the given levels to content/PreloadingData: make_preloading.sh PROGRAM LEVEL...
# Fails if something that a level's plan or its roads refer to is missing. Called by the build.
set -e
cd "$(dirname "$(readlink -f "$0")")/.."
data=$(mktemp -d)
trap 'rm -r "$data"' EXIT
program=$1
shift
answers=$({
  echo 'spawn Road/TrackMaterials'
  echo 'spawn Spawns/SpawnManager'
  echo 'spawn Spawns/PreloadingResources'
  for level in "$@"; do
    echo "call PreloadingResources.Calculate [\"PreloadingResources(Clone)/$level\", \"$level\", false]"
  done
  echo 'quit'
} | "$program" --console --draw none --data "$data" 2>&1) || { echo "$answers" >&2; exit 1; }
! echo "$answers" | grep -e '^error' -e '"ok":false' | awk '!told[$0]++ { print } END { exit !NR }' >&2
