#!/usr/bin/env bash
# Mends what ./check refuses in the form of the code: blanks, line breaks and needless usings.
set -euo pipefail
cd "$(dirname "$0")/.."
RunAnalyzersDuringBuild=true dotnet format style Drayline.slnx --diagnostics IDE0005 --severity warn
dotnet format whitespace --folder --exclude '**/obj/' '**/bin/'
