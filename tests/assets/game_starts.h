#pragma once

#include <string>

#include "process_maker.h"

/// The settings for one start of the whole game, up to its login. The player accepts every download.
struct GameStart {
    int webPort = 0;
    int killedAtMove = 0;   ///< kills the game before it moves the n-th pack file to its place; 0 for never
    int roomForFiles = -1;  ///< the disk is full after this many moves; -1 for never
};

enum class GameEnd : int { Login, Killed, NoRoom, UpdateFailed, Crashed, Stuck };

/// Starts games on one device, each in a process of its own. Create this before the first thread.
class GameStarts {
public:
    explicit GameStarts(const std::string& persistentFolder);
    GameEnd Run(const GameStart& start) const { return maker.Ask(start).value_or(GameEnd::Crashed); }

private:
    ProcessMaker<GameStart, GameEnd> maker;
};
