#pragma once

#include <string>

#include "process_maker.h"

/// The settings for one run of the game, from its start to the login screen. If the game asks whether to download an
/// update, the answer is yes.
struct GameStart {
    int webPort = 0;
    int killedAtMove = 0;   ///< kills the game just before this move of a pack file, counted from 1; 0: never
    int roomForFiles = -1;  ///< the disk is full after this many moves of pack files; -1: never
};

enum class GameEnd : int { Login, Killed, NoRoom, UpdateFailed, Crashed, Stuck };

/// Runs the game several times with the same data folder, each time in a process of its own. Create this object before
/// the program starts a thread.
class GameStarts {
public:
    explicit GameStarts(const std::string& persistentFolder);
    GameEnd Run(const GameStart& start) const { return maker.Ask(start).value_or(GameEnd::Crashed); }

private:
    ProcessMaker<GameStart, GameEnd> maker;
};
