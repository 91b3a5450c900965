/*
 * Gives the program-wide flags, counters and events their storage and starting values. All are
 * constant-initialized, so code that runs during the start of the program already finds them
 * ready.
 */
#include "core/app/running_game.h"

constinit std::atomic<bool> RunningGame::IsPaused = false;
constinit bool RunningGame::IsAutoReconnecting = false;
constinit bool RunningGame::IsBindingThirdpartyAccount = false;
constinit bool RunningGame::IsGameAssetsReady = false;
constinit Event<void()> RunningGame::Event_GameResReady;
constinit bool RunningGame::UnloadAssetWhenUIClose = false;
constinit GameProto::Platform_type RunningGame::FinalPlatformType{};
constinit Event<void()> RunningGame::Event_LoginWanted, RunningGame::Event_LoginScreenWanted,
    RunningGame::Event_ReloadWanted, RunningGame::Event_UpdateWanted, RunningGame::Event_SignOutWanted;

// Starts true, because no fetch is running yet.
constinit bool GameLoads::isGetGameInfo = true;
constinit int GameLoads::loads = 0;
