#!/usr/bin/env bash
# Photographs the endings for the result sheet, and the loading page: art/postcards.sh [names]
set -eu
cd "$(dirname "$0")/.."
.ci/build Daruz.slnx
exec dotnet tests/bin/Release/net10.0/Daruz.Tests.dll --postcards assets/pictures "$@"
