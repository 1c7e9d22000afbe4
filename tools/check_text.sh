#!/bin/sh
# What the compiler doesn't tell about the sources: a trap of g++ 12, and the layout.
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

find engine game app tools tests bench -name '*.cpp' -o -name '*.h' | xargs -P 8 -n 20 clang-format --dry-run --Werror
