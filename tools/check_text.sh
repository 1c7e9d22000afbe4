#!/bin/sh
# What the compiler doesn't tell about the sources: a trap of g++ 12, includes that lead upwards, and the layout.
set -e
# g++ 12 destroys a temporary twice that owns something and stands within a `co_await` expression. This finds the
# lines that look so: a lambda with captures, or a braced value, behind `co_await`. Name it in the line before.
cd "$(dirname "$0")/.."
found=$(grep -rnE 'co_await[^;/]*(\[[^]]+\] *(\(|\{|mutable)|[(,] *\{|[A-Za-z]\{[^}])' --include='*.h' --include='*.cpp' engine game app tests tools |
  grep -vE ':[0-9]+: *//' || true)
if [ -n "$found" ]; then
  echo "name these temporaries in the line before:" >&2
  echo "$found" >&2
  exit 1
fi

# Who is below tells, who is above listens: app → game → engine, and in the game screens → the run → the road.
includes() { grep -rnP "^#include \"$1" --include='*.h' --include='*.cpp' $2 || true; }
found=$(
  includes '(game|app)/' engine
  includes 'app/' game
  includes 'game/(?!common|leveldata|road)' 'game/common game/leveldata game/road'
  includes 'game/screens/' "$(ls -d game/* | grep -vE '/(screens|ui|developer|making|spare)$')"
  includes 'game/making/' "app $(ls -d game/* | grep -v /making)"
  includes 'game/spare/' "app $(ls -d game/* | grep -v /spare)"  # a class that is used again leaves it
)
if [ -n "$found" ]; then
  echo "these includes lead upwards:" >&2
  echo "$found" >&2
  exit 1
fi

find engine game app tools tests bench -name '*.cpp' -o -name '*.h' | xargs -P 8 -n 20 clang-format --dry-run --Werror
