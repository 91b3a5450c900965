/*
 * Defines the application's shared flags and event, initialised before any dynamic initialiser
 * runs.
 */
#include "core/game_mgr.h"

constinit Event<void()> GameMgr::Event_GameResReady;
constinit bool GameMgr::UnloadAssetWhenUIClose = false;
constinit std::atomic<bool> GameMgr::IsPaused = false;
constinit std::atomic<bool> GameMgr::UseCachedGameServer = false;
