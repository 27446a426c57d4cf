#include "start_step.h"

#include <algorithm>

static std::vector<StartStep>& Steps() {
    static std::vector<StartStep> steps;
    return steps;
}

StartStep::StartStep(int order_, std::string name_, std::function<void()> run_)
    : order(order_), name(std::move(name_)), run(std::move(run_)) {
    Steps().insert(std::ranges::upper_bound(Steps(), order, {}, &StartStep::order), *this);
}

const std::vector<StartStep>& StartStep::All() { return Steps(); }

void StartStep::RunAll() {
    for (const StartStep& step : Steps()) step.run();
}
