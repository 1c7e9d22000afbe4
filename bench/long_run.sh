#!/bin/sh
# Five minutes of an endless run that nothing can stop. Prints the first minute's figures, then those of the other four:
# there no frame may take 8 ms, objects stay as many, and memory grows by no more than the log's last lines.
data=$(mktemp -d)
trap 'rm -rf "$data"' EXIT
"$(dirname "$0")/../run" --console --data "$data" <<END | grep frameMilliseconds
seed 1
scene Game
set GameControl.isLevelMode false
step 8
call Healthy.SetInvincible [1000]
step 52
stats
step 240
stats
quit
END
