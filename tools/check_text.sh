#!/bin/sh
# Checks the sources for problems that the compiler doesn't report: a bug in g++ 12, includes of higher layers, and
# formatting.
set -e
# In a `co_await` expression, g++ 12 destroys some temporaries twice. This finds lines that could be affected, because
# they have a lambda with captures or a braced value after `co_await`. To fix them, store the temporary in a variable
# first.
cd "$(dirname "$(readlink -f "$0")")/.."
found=$(grep -rnE 'co_await[^;/]*(\[[^]]+\] *(\(|\{|mutable)|[(,] *\{|[A-Za-z]\{[^}])' --include='*.h' --include='*.cpp' engine game app tests tools |
  grep -vE ':[0-9]+: *//' || true)
if [ -n "$found" ]; then
  echo "store these temporaries in variables before the co_await expression:" >&2
  echo "$found" >&2
  exit 1
fi

# Lower layers must not include higher ones: app → game → engine, and within the game: screens → run → road.
includes() { grep -rnP "^#include \"$1" --include='*.h' --include='*.cpp' $2 || true; }
found=$(
  includes '(game|app)/' engine
  includes 'app/' game
  includes 'game/(?!common|leveldata|road)' 'game/common game/leveldata game/road'
  includes 'game/(?!common|services|progression|ui/framework)' 'game/services game/progression'
  includes 'game/screens/' "$(ls -d game/* game/ui/framework | grep -vE '/(screens|ui|developer|making|spare)$')"
  includes 'game/making/' "app $(ls -d game/* | grep -v /making)"
  includes 'game/spare/' "app $(ls -d game/* | grep -v /spare)"  # a class that is used again has to be moved out of game/spare
)
if [ -n "$found" ]; then
  echo "lower layers must not include higher ones:" >&2
  echo "$found" >&2
  exit 1
fi

# Other versions of clang-format break some lines differently.
command -v clang-format-19 >/dev/null || { echo "clang-format-19 not found, so the formatting isn't checked" >&2; exit 0; }
find engine game app tools tests bench -name '*.cpp' -o -name '*.h' | xargs -P 8 -n 20 clang-format-19 --dry-run --Werror
