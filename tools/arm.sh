#!/bin/sh
# Builds the project for ARM and runs its tests in an emulator: all, which takes hours, or those that ctest's options
# select. The libraries for ARM exclude some of those for this computer, so it needs a system of its own:
#     ROOTS=/var/tmp/arm tools/on_debian.sh bookworm tools/arm.sh [-R '^server']
set -e
if [ "$1" = link ]; then  # CMake calls this with each linker command
    shift
    "$@"
    while [ "$1" != -o ]; do shift; done
    # Replace the program with a script that emulates it: tests start the game and the server by their paths.
    mv "$2" "$2.arm"
    printf '#!/bin/sh\nexec qemu-aarch64 "%s.arm" "$@"\n' "$(realpath "$2")" >"$2"
    chmod +x "$2"
    exit
fi
dpkg --add-architecture arm64
LIBRARIES_FOR=arm64 tools/install.sh
tools/install.sh g++-aarch64-linux-gnu qemu-user libboost-dev
PKG_CONFIG=aarch64-linux-gnu-pkg-config cmake -S . -B build-arm -G Ninja -DCMAKE_SYSTEM_NAME=Linux \
    -DCMAKE_SYSTEM_PROCESSOR=aarch64 -DCMAKE_CXX_COMPILER=aarch64-linux-gnu-g++ \
    -DCMAKE_CXX_LINKER_LAUNCHER="$PWD/tools/arm.sh;link" >/dev/null
cmake --build build-arm
ctest --test-dir build-arm -j"$(nproc)" --timeout 3600 --output-on-failure "$@"
