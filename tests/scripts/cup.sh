#!/bin/sh
# cup.sh PROGRAM FOLDER: a new player enters a name, plays a battle of the cup, and finds its result on the board.
rm -rf "$2"
play() { "$1" --headless --fast --seed 3 --date 2027-05-12 --data "$2" --screen TournamentScene --drive "tests/scripts/$3.txt"; }
battle=$(play "$1" "$2" cup) && board=$(play "$1" "$2" cup_again) || exit 1
echo "battle:" $battle "board:" $board
[ "$(echo "$battle" | head -n 1)" -gt 0 ] && [ "$battle" = "$board" ]
