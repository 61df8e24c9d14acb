#!/usr/bin/env bash
# Builds everything, checks formatting and content, and runs every test. It needs only the .NET SDK.
set -euo pipefail
cd "$(dirname "$0")"
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1

# The window tests bring up a virtual screen of their own, so they run the same with and without a desktop.
install_virtual_screen() {
    local missing=() package as_root=()
    command -v dpkg-query >/dev/null || return 0
    for package in zip xvfb xauth xdotool openbox libgl1 libgl1-mesa-dri libglx-mesa0 libfontconfig1 libxcursor1 libxi6 libxrandr2 libxfixes3; do
        [[ $(dpkg-query -W -f '${Status}' "$package" 2>/dev/null) == *"ok installed" ]] || missing+=("$package")
    done
    ((${#missing[@]})) || return 0
    ((EUID == 0)) || as_root=(sudo)
    "${as_root[@]}" apt-get update -qq
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -qq -y --no-install-recommends "${missing[@]}"
}

step() { printf '\n== %s (%d s)\n' "$1" "$SECONDS"; }

step "Virtual screen"
install_virtual_screen

step "Build"
dotnet tool restore
dotnet build Tarsovin.slnx -c Release -v quiet

step "Formatting"
dotnet csharpier check .

step "Content"
dotnet run --project tools/Tarsovin.Tools -c Release --no-build -- check

step "Tests"
dotnet test Tarsovin.slnx -c Release --no-build

step "Passed"
