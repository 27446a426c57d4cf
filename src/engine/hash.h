#pragma once
#include <cstddef>
#include <cstdint>

namespace Engine {

// Continues an FNV-1a hash with some bytes. Unlike std::hash, it gives the same result in every build, so hashes can be
// stored.
constexpr uint64_t kHashStart = 14695981039346656037u;
inline uint64_t HashBytes(const void* bytes, size_t size, uint64_t hash = kHashStart) {
    for (size_t i = 0; i < size; ++i) hash = (hash ^ static_cast<const uint8_t*>(bytes)[i]) * 1099511628211u;
    return hash;
}

}  // namespace Engine
