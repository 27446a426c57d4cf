#!/bin/sh
# Tests the last commit on another Debian release, where warnings fail, too. Or runs another command there:
#     tools/on_debian.sh trixie [COMMAND...]
# Needs root. The release lives in $ROOTS (/var/tmp/debian), so that the next run only builds what has changed.
set -e
project=$(cd "$(dirname "$0")/.." && pwd)
release=${1:?"names no release"}; shift
[ $# != 0 ] || set -- .ci/run
root=${ROOTS:-/var/tmp/debian}/$release
if [ ! -e "$root" ]; then
    "$project/tools/install.sh" debootstrap
    rm -rf --one-file-system "$root.part"
    mirror=$(apt-get indextargets --format '$(REPO_URI)' 'LABEL: Debian' | head -n 1)
    # The private mounts end with the command. "sid" fits all releases, also those that debootstrap does not know yet.
    unshare --mount debootstrap --variant=minbase --include=git,make,ca-certificates "$release" "$root.part" "$mirror" sid
    apt-config dump | grep -E '^Acquire::(http|Check)' >"$root.part/etc/apt/apt.conf.d/90-host" || true
    git init -q "$root.part/root/game"
    mv "$root.part" "$root"
fi
cp /etc/resolv.conf /etc/hosts "$root/etc/"
git -C "$root/root/game" fetch -q "$project" HEAD
git -C "$root/root/game" checkout -q -f FETCH_HEAD
exec unshare --mount sh -c '
    for folder in proc dev sys; do mount --rbind "/$folder" "$0/$folder"; done
    exec chroot "$0" env -i HOME=/root PATH=/usr/sbin:/usr/bin:/sbin:/bin LANG=C.UTF-8 sh -c "
        dpkg --configure -a  # finishes an interrupted installation
        cd /root/game && exec \"\$@\"" sh "$@"' "$root" "$@"
