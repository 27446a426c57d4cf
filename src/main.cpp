#include "app/run.h"

#include <SDL_main.h>

int main(int count, char** words) { return Run(count, words); }
