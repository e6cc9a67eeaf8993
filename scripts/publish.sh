#!/usr/bin/env bash
# Makes a folder that plays from anywhere, on a computer without .NET.
#   scripts/publish.sh [SYSTEM [FOLDER]]     linux-x64 (the usual one), win-x64, osx-arm64, ...; into out/SYSTEM
set -euo pipefail
root=$(cd "$(dirname "$0")/.." && pwd)
source "$root/scripts/setup.sh"
need_dotnet

system=${1:-linux-x64}
# Built apart, so that it can run beside another build.
dotnet publish "$root/src/Desktop" -c Release -r "$system" --self-contained -o "${2:-$root/out/$system}" \
    --artifacts-path "$root/out/build" -p:UseCurrentRuntimeIdentifier=false -nodeReuse:false -v quiet
