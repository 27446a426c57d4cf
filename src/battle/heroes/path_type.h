#pragma once

enum class PathType { STRAIGHT, AROUND_OBSTACLES };  // or around what is in the way
enum class MoveType { NORMAL, FLY };
