#pragma once

#include <sys/types.h>

#include <string>

/// One start of the whole game on a device, up to its login. The player accepts every download.
struct GameStart {
    std::string device;  ///< its persistent folder
    int webPort = 0;
    int killedAtMove = 0;   ///< the game dies where it would give the n-th pack file its place; 0 for never
    int roomForFiles = -1;  ///< then the disk is full; -1 for never
};

enum class GameEnd : int { Login, Killed, NoRoom, UpdateFailed, Crashed, Stuck };

/// Starts games in processes of their own. To be made before the first thread.
class GameStarts {
public:
    GameStarts();
    ~GameStarts();
    GameEnd Run(const GameStart& start) const;

private:
    pid_t maker;
    int wire;
};
