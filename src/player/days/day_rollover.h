#pragma once

// A reset that runs once a day, lowest order first. Each feature registers its own in its source file:
//     static const DayRollover payments(11, [] { Profile<Payments>().BeginDay(); });
class DayRollover {
public:
    DayRollover(int order, void (*refresh)());
    static void Run();
};
