#pragma once

enum class HeroMoveType { NOT_AI, AI };  // straight on, or around what is in the way
enum class MoveType { NORMAL, FLY, TELEPORT, JUMP };
