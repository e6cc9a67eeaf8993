#!/usr/bin/env bash
# Says in the content which build this is: the game then shows the number behind its version.
#   scripts/stamp.sh NUMBER [TAG]
set -euo pipefail
cd "$(dirname "$0")/.."
[[ ${1:-} =~ ^[0-9]+$ && ${2:-} =~ ^[A-Za-z0-9._-]*$ ]] || { echo "Usage: scripts/stamp.sh NUMBER [TAG]" >&2; exit 2; }

cat > content/BuildInfoManifest.json <<END
{
  "scmCommitId": "$(git rev-parse --verify HEAD)",
  "scmBranch": "$(git rev-parse --abbrev-ref HEAD | tr -d '"')",
  "buildNumber": "$1",
  "buildStartTime": "$(date +%s)",
  "projectId": "Drayline",
  "cloudBuildTargetName": "${2:-}"
}
END
