#!/bin/sh
# All measurements, one `name value` a line. BUILD is the build folder. One core where the name has no other meaning.
cd "$(dirname "$0")/.." || exit 1
build=${BUILD:-build}/bench
$build/units_bench 1000 40 10 | sed -n 's/.*updates_per_s=\([0-9.]*\)M.*/updates_1000 \1/p'
taskset -c 0 "$build/frames_bench" 300
$build/frames_bench 5000
for measure in "$build"/*_measure; do [ -x "$measure" ] && "$measure"; done
# from the program's start to its first picture and its end, when it has been started before
folder=$(mktemp -d)
for run in 1 2; do
    start=$(date +%s%N)
    echo "run 0.01" | "${BUILD:-build}/valdric" --headless --data "$folder" --drive - > /dev/null
    end=$(date +%s%N)
done
echo "first_frame_ms $(((end - start) / 1000000))"
rm -r "$folder"
exit 0
