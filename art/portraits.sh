#!/usr/bin/env bash
# Photographs the father in every costume for the wardrobe: art/portraits.sh
set -eu
cd "$(dirname "$0")/.."
.ci/build Daruz.slnx
exec dotnet tests/bin/Release/net10.0/Daruz.Tests.dll --portraits assets/pictures/costumes
