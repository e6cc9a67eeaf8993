#!/bin/sh
# all trucks, near and race version, then their liveries, then the check:  ./build_all.sh [PROCESSES]      about 5 minutes with 4
cd "$(dirname "$0")"
n=${1:-4}
names=$(sed -n 's/^FLEET\["\([^"]*\)"\].*/\1/p' fleet.py)
echo "$names" | xargs -P "$n" -I{} sh -c 'blender -b -P build.py -- "{}" 2>&1 | grep -E "Error|File|line" || true'
echo "$names" | xargs -P "$n" -I{} /usr/bin/python3 liveries.py {}
/usr/bin/python3 check.py
