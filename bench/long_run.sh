#!/bin/sh
# Five minutes of an endless run that nothing can stop. Prints what the first minute took, and the four after it: there no
# frame may take 8 ms, and objects and memory stay as they were.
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
