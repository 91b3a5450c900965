#include "assets/sound_mgr.h"

void SoundMgr::PlayUIOpen() {}

void SoundMgr::PlayUIClose() {}

void SoundMgr::StopAllSound() {}
