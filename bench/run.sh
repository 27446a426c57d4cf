#!/bin/sh
# Prints measurements, one `name value` per line, from the BUILD folder. The other benchmarks are run by hand.
cd "$(dirname "$0")/.." || exit 1
build=${BUILD:-build}/bench
for units in 1000 5000; do  # million updates per second
    $build/units_bench $units 40 10 | sed -n "s/.*updates_per_s=\([0-9.]*\)M.*/updates_$units \1/p"
done
taskset -c 0 "$build/frames_bench" 300
$build/frames_bench 5000
for measure in "$build"/*_measure; do [ -x "$measure" ] && "$measure"; done
# from the program's start to the main menu and the program's end, first without and then with cached pictures
folder=$(mktemp -d)
for start in first_start_ms start_ms; do
    begin=$(date +%s%N)
    echo "wait MainMenu/Play" | XDG_CACHE_HOME=$folder "${BUILD:-build}/valdric" --headless --data "$folder" --drive - > /dev/null
    echo "$start $((($(date +%s%N) - begin) / 1000000))"
done
rm -r "$folder"
exit 0
