#!/usr/bin/env bash
# Photographs what lies before each window, to be seen from inside, the room behind it, to be seen from the yard, and what lies
# before each mirror: ./windows.sh [words]
# Run it after the yard has changed, and with `rooms mirrors` after a room has.
set -eu
cd "$(dirname "$0")/.."
.ci/build Daruz.slnx
exec dotnet tests/bin/Release/net10.0/Daruz.Tests.dll --panoramas assets "$@"
