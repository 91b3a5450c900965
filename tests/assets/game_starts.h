#pragma once

#include <string>

#include "process_maker.h"

/// One start of the whole game, up to its login. The player accepts every download.
struct GameStart {
    int webPort = 0;
    int killedAtMove = 0;   ///< the game dies where it would give the n-th pack file its place; 0 for never
    int roomForFiles = -1;  ///< then the disk is full; -1 for never
};

enum class GameEnd : int { Login, Killed, NoRoom, UpdateFailed, Crashed, Stuck };

/// Starts games on one device, in processes of their own. To be made before the first thread.
class GameStarts {
public:
    explicit GameStarts(const std::string& persistentFolder);
    GameEnd Run(const GameStart& start) const { return maker.Ask(start).value_or(GameEnd::Crashed); }

private:
    ProcessMaker<GameStart, GameEnd> maker;
};
