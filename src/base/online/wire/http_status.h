#pragma once

namespace HttpStatus {
constexpr int OK = 200, NOT_MODIFIED = 304;
constexpr int BAD_REQUEST = 400, FORBIDDEN = 403, NOT_FOUND = 404, PRECONDITION_FAILED = 412, TOO_LARGE = 413,
              TOO_MANY_REQUESTS = 429;
constexpr int SERVER_ERROR = 500, UNAVAILABLE = 503;  // from 500 on, the same request may succeed later
}  // namespace HttpStatus
