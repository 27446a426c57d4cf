#!/bin/sh
# first_lesson.sh PROGRAM FOLDER: the first battle is won by doing what its lesson shows, on a tablet and on a long phone,
# and also by skipping it.
play() { rm -rf "$folder" && "$program" --headless --fast --seed 3 --data "$folder" "$@"; }
program=$1 folder=$2
lesson=$(sed '/^wait RewardPopupScene/q' tests/scripts/first_evening.txt)
echo "$lesson" | play --size 1024x768 --language de --drive - &&
    echo "$lesson" | play --size 1600x720 --language th --drive - &&
    play --drive tests/scripts/skipped_lesson.txt
