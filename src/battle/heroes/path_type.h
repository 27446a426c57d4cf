#pragma once

enum class PathType { STRAIGHT, AROUND_OBSTACLES };
enum class MoveType { NORMAL, FLY };
