#pragma once

/// Every sound of the game, by what it is for.
class SoundMgr {
public:
    static void StopAllSound();  ///< but not the music
    static void PlayUIOpen();
    static void PlayUIClose();
    static void PlayError();
    static void PlayCheck();
    static void PlayNormalCollection();
    static void PlayGetResource();
    static void PlayGiftRecieve();
    static void PlayHFScoreAppear();
    static void PlayHFScoreColletc();
    static void PlayLunpan_FeiQiu();
    static void PlaySellAndKill();
};
