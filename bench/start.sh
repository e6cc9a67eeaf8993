#!/usr/bin/env bash
# How long ./play takes to the first screen that can be clicked: for a new player, and three times more.
#   bench/start.sh [FOLDER]     with a copy of that saved game; the bench's "save" writes one
set -uo pipefail
cd "$(dirname "$0")/.." || exit 1
DRAYLINE_HOME=$(mktemp -d)
export DRAYLINE_HOME
[[ -n ${1:-} ]] && cp -r "$1"/. "$DRAYLINE_HOME"
./play --help >/dev/null || exit 1

for start in 1 2 3 4; do
    exec {said}< <(exec ./play --ignore-focus 2>&1)
    game=$!
    echo "Start $start: $(timeout 120 grep -m1 '^Ready after' <&"$said" || echo 'never got ready.')"
    kill "$game"
    cat <&"$said" >/dev/null
done
rm -rf "$DRAYLINE_HOME"
