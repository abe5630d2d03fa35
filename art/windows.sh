#!/usr/bin/env bash
# Photographs what lies before each window, to be seen from inside. Run it after the yard has changed.
set -eu
cd "$(dirname "$0")/.."
.ci/build Daruz.slnx
exec dotnet tests/bin/Release/net10.0/Daruz.Tests.dll --panoramas assets
