/*
 * Gives every function of the class an empty body, so calls for sounds and stops are accepted and
 * do nothing.
 */
#include "assets/sound_mgr.h"

void SoundMgr::PlayUIOpen() {}

void SoundMgr::PlayUIClose() {}

void SoundMgr::StopAllSound() {}
void SoundMgr::PlayError() {}
void SoundMgr::PlayGetResource() {}
void SoundMgr::PlayGiftRecieve() {}
void SoundMgr::PlayHFScoreAppear() {}
void SoundMgr::PlayHFScoreColletc() {}
void SoundMgr::PlayLunpan_FeiQiu() {}
void SoundMgr::PlaySellAndKill() {}
void SoundMgr::PlayCheck() {}
void SoundMgr::PlayNormalCollection() {}
