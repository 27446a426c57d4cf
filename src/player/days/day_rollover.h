#pragma once

// What begins anew every day. Each feature says so in its own source file; the lowest numbers come first:
//     static const DayRollover payments(11, [] { Profile<Payments>().BeginDay(); });
class DayRollover {
public:
    DayRollover(int order, void (*refresh)());
    static void Run();
};
