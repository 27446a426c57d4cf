#pragma once

// The VIP levels and what they need. There are none yet: everybody is at level 0.
class VipService {
public:
    static int GetVip(float /*vipPoint*/) { return 0; }    // the highest level that these points reach
    static float GetVipPoint(float /*vip*/) { return 0; }  // what a level needs
};
