#!/usr/bin/env bash
# Makes artifacts/Tarsovin-RID.zip: the game, the hub and the authors' tools for one system, with nothing else to install.
set -euo pipefail
cd "$(dirname "$0")"
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1

rid=${1:-}
case $rid in
    linux-x64 | win-x64 | osx-arm64) ;;
    *) echo "Usage: ./package.sh linux-x64|win-x64|osx-arm64" >&2 && exit 2 ;;
esac

# Each system is built in a folder of its own, so it neither needs nor spoils the ordinary build.
work=$PWD/artifacts/$rid
package=$work/Tarsovin
archive=$PWD/artifacts/Tarsovin-$rid.zip
rm -rf "$package" "$archive"

# The programs share one folder, and so one copy of the runtime. Logs name source files without this computer's folders.
publish() {
    dotnet publish "$1" -c Release -r "$rid" --self-contained --artifacts-path "$work/build" -o "$package/program" \
        -v quiet -p:PathMap="$PWD=." -p:InPackage=true
}
publish src/Tarsovin
publish src/Tarsovin.Hub
publish tools/Tarsovin.Tools

# Ours put line numbers into the log. Those of the native libraries are larger than the whole game.
find "$package" -name '*.pdb' ! -name 'Tarsovin*' -delete
cp assets/text/licences.txt "$package/LICENCES.txt"

# The manual sends authors of scenarios here, and hosts need a page too.
mkdir "$package/docs"
cp -R docs/scenario{s,-scripts,-settings,-names}.md docs/hub.md docs/sample-scenario "$package/docs"
rm -f "$package/docs/sample-scenario/publish.json"

(cd "$work" && zip -qr9 "$archive" Tarsovin)
echo "$archive: $(($(wc -c <"$archive") / 1000000)) MB"
