#!/usr/bin/env bash
# Builds the libraries of the Windows program from Debian's sources, once for all checkouts, and links build/ to them.
# They lie outside the checkout, under a name that changes with this file.
set -eu
here=$(dirname "$(readlink -f "$0")")
recipe=$(cat "$here/windows_libraries.sh" "$here/windows.cmake" | sha256sum | cut -c1-12)
kept=${XDG_CACHE_HOME:-$HOME/.cache}/tovaglider/windows-$recipe
mkdir -p "$here/../build" "$kept"
ln -sfn "$kept" "$here/../build/windows-libraries"
exec 9>"$kept/lock"
flock 9 # another checkout may be at it
[ ! -e "$kept/complete" ] || exit 0

echo "Building the libraries for Windows. This takes some minutes, once." >&2
work=$(mktemp -d)
trap 'rm -rf "$work"' EXIT
exec 3>&2 >"$kept/log" 2>&1
trap '[ $? = 0 ] || { tail -n 25 "$kept/log"; echo "The libraries for Windows could not be built; all of it: $kept/log"; } >&3; rm -rf "$work"' EXIT
cp "$here/windows.cmake" "$work" # the checkout may change meanwhile
cd "$work"
export CCACHE_BASEDIR=$work CCACHE_NOHASHDIR=1

# ---- the sources ----
# Lists of their own: the system's stay as they are, and may lack sources.
mkdir -p apt/lists/partial
for place in "debian bookworm" "debian-security bookworm-security"; do
    echo "deb-src [signed-by=/usr/share/keyrings/debian-archive-keyring.gpg] http://deb.debian.org/$place main"
done >apt/sources.list
sources() {
    apt-get -o Dir::Etc::SourceList="$work/apt/sources.list" -o Dir::Etc::SourceParts=/dev/null \
        -o Dir::State::Lists="$work/apt/lists" -o Dir::Cache="$work/apt" -o APT::Sandbox::User="$(id -un)" \
        -o Acquire::Retries=3 "$@"
}
sources update
# Only the makers' own archives: Debian's changes are for Debian, and one of them is missing on its servers.
sources source --tar-only libsdl2 libpng1.6 libzip fmtlib nlohmann-json3 googletest benchmark libepoxy adplug
for archive in *.orig.tar.*; do tar -xf "$archive"; done

# ---- building ----
licence() { # NAME FILE
    mkdir -p "$kept/licences"
    cp "$2" "$kept/licences/$1.txt"
}

with_cmake() { # SOURCE-FOLDER OPTION...
    local source=$1
    shift
    cmake -S "$source" -B "$source/made" -G Ninja -DCMAKE_TOOLCHAIN_FILE="$work/windows.cmake" -DTG_WINDOWS_LIBRARIES="$kept" \
        -DCMAKE_INSTALL_PREFIX="$kept" -DCMAKE_BUILD_TYPE=Release -DBUILD_SHARED_LIBS=OFF \
        -DCMAKE_C_COMPILER_LAUNCHER=ccache -DCMAKE_CXX_COMPILER_LAUNCHER=ccache "$@"
    cmake --build "$source/made"
    cmake --install "$source/made"
}

# Debian has it ready; beside its static library lies a shared one, which would be taken first.
mkdir -p "$kept/include" "$kept/lib/pkgconfig"
cp /usr/x86_64-w64-mingw32/include/{zlib,zconf}.h "$kept/include"
cp /usr/x86_64-w64-mingw32/lib/libz.a "$kept/lib"
licence zlib /usr/share/doc/libz-mingw-w64-dev/copyright
licence mingw-w64 /usr/share/doc/mingw-w64-common/copyright

with_cmake SDL2-* -DSDL_SHARED=OFF -DSDL_STATIC=ON -DSDL_TEST=OFF -DSDL_RENDER=OFF
# Only the program itself is a windowed one: tests and benches print.
sed -i -e 's/-Dmain=SDL_main//; s/-lmingw32\|-mwindows\|-lSDL2main//g' "$kept/lib/pkgconfig/sdl2.pc"
licence SDL2 SDL2-*/LICENSE.txt

with_cmake libpng-* -DPNG_SHARED=OFF -DPNG_TESTS=OFF -DPNG_EXECUTABLES=OFF
licence libpng libpng-*/LICENSE

# GCC 14 made an error of one of its warnings.
with_cmake libzip-* -DENABLE_{COMMONCRYPTO,GNUTLS,MBEDTLS,OPENSSL,WINDOWS_CRYPTO,BZIP2,LZMA,ZSTD}=OFF \
    -DBUILD_{TOOLS,REGRESS,EXAMPLES,DOC}=OFF -DCMAKE_C_FLAGS=-Wno-error=incompatible-pointer-types
licence libzip libzip-*/LICENSE

with_cmake fmtlib-* -DFMT_{TEST,DOC}=OFF
licence fmt fmtlib-*/LICENSE.rst

with_cmake json-* -DJSON_BuildTests=OFF
licence nlohmann-json json-*/LICENSE.MIT

with_cmake googletest-*
with_cmake benchmark-* -DBENCHMARK_ENABLE_{TESTING,GTEST_TESTS}=OFF

cat >windows.ini <<END
[binaries]
c = ['ccache', 'x86_64-w64-mingw32-gcc-posix']
ar = 'x86_64-w64-mingw32-ar'
strip = 'x86_64-w64-mingw32-strip'
[host_machine]
system = 'windows'
cpu_family = 'x86_64'
cpu = 'x86_64'
endian = 'little'
END
meson setup epoxy libepoxy-* --cross-file windows.ini --prefix "$kept" --libdir lib --buildtype release \
    --default-library static -Dtests=false -Degl=no
ninja -C epoxy install
sed -i 's/^Cflags:/& -DEPOXY_PUBLIC=extern/' "$kept/lib/pkgconfig/epoxy.pc" # not from a shared library
licence libepoxy libepoxy-*/COPYING

# Of AdPlug only its AdLib chip is used. Its source goes along with the program, as its licence asks.
x86_64-w64-mingw32-gcc-posix -O2 -c adplug-*/src/nukedopl.c
x86_64-w64-mingw32-ar rcs "$kept/lib/libadplug.a" nukedopl.o
mkdir -p "$kept/include/adplug" "$kept/adlib"
cp adplug-*/src/nukedopl.h "$kept/include/adplug"
cp adplug-*/src/nukedopl.[ch] "$kept/adlib"
printf '%s\n' 'Name: adplug' 'Description: its AdLib chip alone' 'Version: 2.3.3' "Cflags: -I$kept/include" \
    "Libs: -L$kept/lib -ladplug" >"$kept/lib/pkgconfig/adplug.pc"
licence AdPlug adplug-*/COPYING

touch "$kept/complete"
