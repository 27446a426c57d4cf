#pragma once

// Runs the whole program and returns its exit code.
int Run(int argc, char** argv);
