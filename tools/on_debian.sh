#!/bin/sh
# Runs the README's test command, or another, on another Debian release, in a system of its own:
#     tools/on_debian.sh trixie [make test]
# Needs root. The system stays in $ROOTS (/var/tmp/debian), so that the next run only builds what has changed.
set -e
release=$1; shift
[ $# != 0 ] || set -- make test
root=${ROOTS:-/var/tmp/debian}/$release; project=$(git rev-parse --show-toplevel)
if [ ! -e "$root/ready" ]; then
    command -v debootstrap >/dev/null || apt-get install -y -qq debootstrap >/dev/null
    mkdir -p "$root"
    mirror=$(apt-get indextargets --format '$(REPO_URI)' | head -n 1)
    script=$release; [ -e "/usr/share/debootstrap/scripts/$release" ] || script=sid  # a release newer than the tool
    debootstrap --variant=minbase --include=git,make,ca-certificates "$release" "$root" "$mirror" "$script" >"$root.log" 2>&1
    echo 'Acquire::Check-Valid-Until "false";' >"$root/etc/apt/apt.conf.d/90-old-lists"
    cp /etc/resolv.conf /etc/hosts "$root/etc/"
    git init -q "$root/root/game"
    touch "$root/ready"
fi
git -C "$root/root/game" fetch -q "$project" HEAD
git -C "$root/root/game" checkout -q -f FETCH_HEAD
# The mounts are private and end with the command.
exec unshare --mount sh -c '
    for folder in proc dev sys; do mount --rbind "/$folder" "$0/$folder"; done
    exec chroot "$0" env -i HOME=/root PATH=/usr/sbin:/usr/bin:/sbin:/bin LANG=C.UTF-8 sh -c "cd /root/game && exec \"\$@\"" sh "$@"' "$root" "$@"
