/*
 * Defines the event and the flag; `InitFromGameServer` does nothing.
 */
#include "account/load_game_data_mgr.h"

constinit Event<void()> LoadGameDataMgr::Event_LoadGameDataOver;
constinit bool LoadGameDataMgr::isGetGameInfo = false;
void LoadGameDataMgr::InitFromGameServer() {}
