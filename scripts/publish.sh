#!/usr/bin/env bash
# Makes a folder that plays from anywhere, on a computer without .NET.
#   scripts/publish.sh [SYSTEM [FOLDER [NUMBER]]]     linux-x64 (the usual one), win-x64, osx-arm64, ...; into out/SYSTEM
# The game shows the build's number behind its version; without one, it is how many commits there are.
set -euo pipefail
root=$(cd "$(dirname "$0")/.." && pwd)
source "$root/scripts/setup.sh"

system=${1:-linux-x64}
folder=${2:-$root/out/$system}
# What the library that opens the window was built for.
systems="linux-x64 osx-arm64 osx-x64 win-x64 win-x86"
[[ " $systems " == *" $system "* ]] || { echo "The game cannot be published for $system. There are: $systems" >&2; exit 2; }

ask_git() { git -C "$root" "$@" 2>/dev/null || true; }
commit=$(ask_git rev-parse --verify HEAD)
number=${3:-$(ask_git rev-list --count HEAD)}
[[ $number =~ ^[0-9]*$ ]] || { echo "$number is no number of a build." >&2; exit 2; }

need runtime
# Built apart, so that it can run beside another build.
dotnet publish "$root/src/Desktop" -c Release -r "$system" --self-contained -o "$folder" --artifacts-path "$root/out/build" \
    -p:UseCurrentRuntimeIdentifier=false -p:BuildNumber="$number" -nodeReuse:false -v quiet

cat > "$folder/content/BuildInfoManifest.json" <<END
{
  "scmCommitId": "$commit",
  "scmBranch": "$(ask_git rev-parse --abbrev-ref HEAD | tr -d '"')",
  "buildNumber": "$number",
  "buildStartTime": "$(date +%s)",
  "projectId": "Drayline",
  "cloudBuildTargetName": "$system"
}
END
