#!/bin/sh
# first_evening.sh PROGRAM FOLDER: plays a new player's first evening, and checks that the next day finds all of it.
# Both scripts print what must last. The evening's first line is the hero's level before it was raised.
rm -rf "$2"
play() { "$1" --headless --fast --seed 3 --data "$2" --drive "tests/scripts/$3.txt"; }
evening=$(play "$1" "$2" first_evening) && morning=$(play "$1" "$2" next_day) || exit 1
before=$(echo "$evening" | head -n 1)
evening=$(echo "$evening" | tail -n +2)
echo "level $before, then $evening, next day $morning"
echo "$evening" | grep -Eq '^([0-9]+) / \1$' && echo "no star was spent" && exit 1
[ "$evening" = "$morning" ] && [ "$before" -lt "$(echo "$evening" | head -n 1)" ]
