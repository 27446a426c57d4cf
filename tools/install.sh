#!/bin/sh
# install.sh [PACKAGE...]: installs these packages, or else those for building, playing and testing the game.
# Does nothing if all are installed. LIBRARIES_FOR=arm64 installs libraries of that architecture.
packages=${*:-"g++ cmake ninja-build ccache pkg-config libsdl2-dev libsdl2-image-dev libsdl2-ttf-dev libsdl2-mixer-dev
libpugixml-dev nlohmann-json3-dev libsqlite3-dev libthai-dev libcurl4-openssl-dev libssl-dev
zlib1g-dev libcpp-httplib-dev libgtest-dev"}
[ -z "$LIBRARIES_FOR" ] || packages=$(echo "$packages" | sed -E "s/z?lib[^ ]*/&:$LIBRARIES_FOR/g")
missing=
for package in $packages; do
    dpkg-query -W -f '${Status}' "$package" 2>/dev/null | grep -q 'ok installed' || missing="$missing $package"
done
[ -z "$missing" ] && exit 0
root=
if [ "$(id -u)" != 0 ]; then
    if ! command -v sudo >/dev/null; then
        echo "These Debian packages are missing; install them as root:" >&2
        echo "    apt-get install$missing" >&2
        exit 1
    fi
    root=sudo
fi
echo "Installing$missing"
$root apt-get update -qq &&
    $root env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $missing >/dev/null
