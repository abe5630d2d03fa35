#!/usr/bin/env bash
# Photographs all things that can be carried for the slots on the screen: art/icons.sh [names]
set -eu
cd "$(dirname "$0")/.."
.ci/build Daruz.slnx
exec dotnet tests/bin/Release/net10.0/Daruz.Tests.dll --icons assets/icons "$@"
