#pragma once

enum class HeroMoveType { STRAIGHT, AROUND };  // or around what is in the way
enum class MoveType { NORMAL, FLY };
