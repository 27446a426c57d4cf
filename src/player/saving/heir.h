#pragma once

class Section;

// A section that keeps something of what stands here when a copy from the server takes its place.
class Heir {
public:
    virtual ~Heir() = default;
    virtual void Inherit(const Section& replaced) = 0;  // by the one from the copy, before it is stored
};
