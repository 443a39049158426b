# Read by ./run and ./test: installs what is missing, and builds. What it says goes to the error output, so that the
# output of a command-line tool stays its own.

PACKAGES="cmake ninja-build g++ pkg-config ccache
    libsdl2-dev libepoxy-dev libegl1 libgles2 libgl1-mesa-dri libadplug-dev
    libpng-dev zlib1g-dev libzip-dev nlohmann-json3-dev libfmt-dev libssl-dev
    libgtest-dev libgmock-dev libbenchmark-dev"
WINDOWS_PACKAGES="g++-mingw-w64-x86-64-posix libz-mingw-w64-dev meson xz-utils" # for ./windows alone
WINE_PACKAGES="wine wine64 xvfb xauth libgl1"                                  # for ./test windows

stop() {
    echo "$*" >&2
    exit 1
}

as_root() {
    if [ "$(id -u)" = 0 ]; then "$@"; else sudo "$@"; fi
}

# install_packages [MORE...]
install_packages() {
    # Other systems have these libraries under other names; cmake says which one it doesn't find.
    command -v dpkg-query >/dev/null && command -v apt-get >/dev/null || return 0
    local wanted="$PACKAGES $*" installed missing="" package log
    installed=$(dpkg-query -W -f='${db:Status-Status} ${Package}\n' $wanted 2>/dev/null || true)
    for package in $wanted; do
        grep -qx "installed $package" <<<"$installed" || missing+=" $package"
    done
    [ -n "$missing" ] || return 0

    [ "$(id -u)" = 0 ] || command -v sudo >/dev/null ||
        stop "Tovaglider needs packages that only the system's administrator can install. Have them run: apt-get install$missing"
    echo "Installing what Tovaglider needs and this system lacks:$missing" >&2
    log=$(mktemp)
    # One source that is gone, say an old one for another program, fails the update: the others may have everything.
    if ! as_root sh -c "apt-get update; DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends \
        -o DPkg::Lock::Timeout=600 $missing" </dev/null >"$log" 2>&1; then
        tail -n 40 "$log" >&2
        rm -f "$log"
        stop "These packages could not be installed (the reason is above). Check the network, or install them yourself:$missing"
    fi
    rm -f "$log"
}

# The program for Windows, from nothing: build_windows TARGET...
build_windows() {
    install_packages $WINDOWS_PACKAGES
    "$top/cmake/windows_libraries.sh"
    build windows "$@"
}

# build PRESET TARGET...
build() {
    local preset=$1 folder=$top/build/$1 log cache
    shift
    mkdir -p "$folder" 2>/dev/null && [ -w "$folder" ] ||
        stop "Tovaglider's folder can't be written to: copy it to one of yours."
    # A checkout that was moved or copied would go on building the old one.
    [ ! -e "$folder/CMakeCache.txt" ] ||
        [ "$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$folder/CMakeCache.txt")" -ef "$top" ] || rm -rf "$folder"
    # ccache stops whoever has no home that it can write to.
    cache=$(ccache -k cache_dir 2>/dev/null) && mkdir -p "$cache" 2>/dev/null && [ -w "$cache" ] || export CCACHE_DISABLE=1
    if [ ! "$folder/build.ninja" -nt "$top/CMakePresets.json" ]; then
        log=$(mktemp)
        if ! (cd "$top" && cmake --preset "$preset") >"$log" 2>&1; then
            cat "$log" >&2
            rm -f "$log"
            stop "The build could not be set up: what is missing is told above."
        fi
        rm -f "$log"
        [ "$preset" != release ] || echo "Building Tovaglider. The first time takes some minutes." >&2
    fi
    cmake --build "$folder" --target "$@" >&2 || stop "Tovaglider could not be built: the first error is above."
}
