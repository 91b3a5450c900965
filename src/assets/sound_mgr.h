#pragma once

/// Every sound of the game, by what it is for.
class SoundMgr {
public:
    static void StopAllSound();  ///< but not the music
    static void PlayUIOpen();
    static void PlayUIClose();
};
