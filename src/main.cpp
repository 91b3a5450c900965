/*
 * Starts the game through `RunProgram`, whose result becomes the exit code.
 */
#include "core/app/game_info.h"

int main(int argc, char** argv) {
    return RunProgram(argc, argv, GameInfo());
}
