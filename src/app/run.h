#pragma once

// The whole program, from its command line to its end: what main returns.
int Run(int argc, char** argv);
