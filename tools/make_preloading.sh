#!/bin/sh
# Writes content/PreloadingData anew, for all levels that have a map plan: to be done when their roads or plans change.
# With an argument, that program is used; otherwise the game is built first.
set -e
cd "$(dirname "$0")/.."
levels=$(grep -o 'object name="Level[0-9]*"' content/Road/GroundManager.xml | grep -o 'Level[0-9]*')
{
  echo 'spawn Road/TrackMaterials'
  echo 'spawn Spawns/PreloadingResources'
  for level in $levels; do
    echo "call PreloadingResources.Calculate [\"PreloadingResources(Clone)/$level\", \"$level\", false]"
  done
  echo 'quit'
} | "${1:-./run}" --console --draw none
