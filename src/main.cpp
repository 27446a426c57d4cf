#include "app/program.h"
#include "picture/headless.h"
#include "ui/driver.h"

#include <iostream>

// valdric CONTENT SCREEN... < script
int main(int count, char** words) {
    Program program(MakeHeadlessRenderer(1280, 720), count > 1 ? words[1] : "content");
    for (int i = 2; i < count; ++i)
        if (Node* screen = program.world.templates.Get(words[i])) Instantiate(*screen, nullptr);
    Driver driver([&](float seconds) { program.Frame(seconds); },
                  [&](const std::string& file) { return SavePng(program.renderer, file); });
    return driver.Run(std::cin, std::cout) ? 0 : 1;
}
