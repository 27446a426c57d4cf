#pragma once

// What begins anew every day. Each feature says so in its own source file; the lowest numbers come first:
//     static const DayRollover bundles(11, [] { Profile<ShopData>().OnNewDay(); });
class DayRollover {
public:
    DayRollover(int order, void (*refresh)());
    static void Run();
};
