#!/bin/sh
# Measurements, one `name value` a line, from the BUILD folder. The others are run by hand.
cd "$(dirname "$0")/.." || exit 1
build=${BUILD:-build}/bench
for units in 1000 5000; do  # million updates a second
    $build/units_bench $units 40 10 | sed -n "s/.*updates_per_s=\([0-9.]*\)M.*/updates_$units \1/p"
done
taskset -c 0 "$build/frames_bench" 300
$build/frames_bench 5000
for measure in "$build"/*_measure; do [ -x "$measure" ] && "$measure"; done
# from the program's start to the main menu and its end, the first time and when its pictures have been painted before
folder=$(mktemp -d)
for start in first_start_ms start_ms; do
    begin=$(date +%s%N)
    echo "wait MainMenu/Play" | XDG_CACHE_HOME=$folder "${BUILD:-build}/valdric" --headless --data "$folder" --drive - > /dev/null
    echo "$start $((($(date +%s%N) - begin) / 1000000))"
done
rm -r "$folder"
exit 0
