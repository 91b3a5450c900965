#include "core/game_mgr.h"

constinit Event<void()> GameMgr::Event_GameResReady;
constinit bool GameMgr::UnloadAssetWhenUIClose = false;
