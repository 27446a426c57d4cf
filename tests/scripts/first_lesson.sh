#!/bin/sh
# first_lesson.sh PROGRAM FOLDER: wins the first battle by doing what its lesson shows, on a tablet and on a long phone,
# and also by skipping the lesson. A lesson that was broken off begins anew.
play() { "$program" --headless --fast --seed 3 --data "$folder" "$@"; }
new() { rm -rf "$folder" && play "$@"; }
program=$1 folder=$2
lesson=$(sed '/^wait RewardPopupScene/q' tests/scripts/first_evening.txt)
echo "$lesson" | sed '/^gone TutorialPointScene/q' | new --drive - &&
    echo "$lesson" | play --size 1024x768 --language de --drive - &&
    echo "$lesson" | new --size 1600x720 --language th --drive - &&
    new --drive tests/scripts/skipped_lesson.txt
