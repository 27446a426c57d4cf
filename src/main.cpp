#include "app/run.h"

#include <SDL_main.h>

int main(int argc, char** argv) { return Run(argc, argv); }
