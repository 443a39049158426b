#!/usr/bin/env bash
# Runs a Windows program under Wine, with a made-up Windows of its own in build/.
set -eu
build=$(readlink -f "$(dirname "$0")/..")/build
export WINEPREFIX=$build/wine WINEDEBUG=${WINEDEBUG:--all} WINEDLLOVERRIDES="mscoree,mshtml="
export LC_ALL=C.UTF-8 # for file names in any language
export SDL_VIDEODRIVER=${SDL_VIDEODRIVER:-windows} SDL_AUDIODRIVER=${SDL_AUDIODRIVER:-dummy}

if [ ! -e "$WINEPREFIX/ready" ]; then
    for try in 1 2; do # the first one may hang where the machine is busy
        rm -rf "$WINEPREFIX"
        mkdir -p "$WINEPREFIX"
        if timeout 180 wine wineboot -i >"$build/wine.log" 2>&1 && timeout 60 wineserver -w; then
            touch "$WINEPREFIX/ready"
            break
        fi
        timeout 20 wineserver -k || true
    done
    [ -e "$WINEPREFIX/ready" ] || { echo "Wine could not be set up: $build/wine.log" >&2; exit 1; }
fi
[ $# != 0 ] || exit 0

# What Wine leaves running for a while would keep a pipe open, and its reader waiting.
said=$(mktemp)
trap 'cat "$said"; rm -f "$said"' EXIT
wine "$@" >"$said" 2>&1
