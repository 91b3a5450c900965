/*
 * Runs the game in a child process until the login panel shows, an error message appears or 5000
 * frames have passed, and turns the child's exit code into a `GameEnd`. The settings are stored in
 * `order` before the fork, so each child counts down its own copy. The replaced `rename` reports
 * each move of a pack file, which is where a run is killed or its disk filled.
 */
#include "account/game_starts.h"

#include <fcntl.h>
#include <sys/resource.h>

#include <csignal>
#include <cstring>

#include "account/notices/inform_ui.h"
#include "core/app/game_info.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/draw/layers.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"
#include "engine/text/label.h"
#include "lifecycle/login_screen/login_ui.h"
#include "lifecycle/login_screen/sign_in_panels.h"
#include "ui/dialogs/confirm_ui.h"
#include "ui/windows/ui_mgr.h"

namespace {

constexpr int kNoRoomText = 20000016;

GameStart order;

// Sets the soft limit for file sizes to 0, so that writes fail. SIGXFSZ must be ignored, or the
// first such write would end the process.
void FillDisk() {
    std::signal(SIGXFSZ, SIG_IGN);
    const rlimit full{0, RLIM_INFINITY};
    setrlimit(RLIMIT_FSIZE, &full);
}

/// Called before each move of a pack file. Kills the game or fills the disk if `order` asks for it.
void NoticeMove() {
    // With `killedAtMove` 2, the first move passes and the process ends before the second. `_exit`
    // runs no destructors, much like a real kill.
    if (order.killedAtMove > 0 && --order.killedAtMove == 0) _exit(static_cast<int>(GameEnd::Killed));
    if (order.roomForFiles > 0 && --order.roomForFiles == 0) FillDisk();
}

GameEnd Play() {
    ClockControl::UseFixedStep(0.1, 1'748'736'000'000);
    RenderLayers().Set(GameInfo().renderLayers);
    SortingLayers().Set(GameInfo().sortingLayers);
    Folders::content = SOURCE_DIR "/content";
    WriteFile(Folders::persistent + "/test_servers.json",
              Format(R"({"web": "http://127.0.0.1:{0}/", "gamePort": 1})", order.webPort));
    // `NoticeMove` does nothing for 0, so the disk is filled here, after the list of servers has
    // been written.
    if (order.roomForFiles == 0) FillDisk();
    Scene::Load("Boot");
    for (int frame = 0; frame < 5000; ++frame) {
        RunFrame();
        usleep(500);
        if (auto* asked = UIMgr::GetUI<ConfirmUI>("ConfirmUI")) asked->YesButtonOnClick();
        if (const auto* told = UIMgr::GetUI<InformUI>("InformUI")) {
            const std::string text(told->describe->Text());
            return text.ends_with(L10NMgr::GetText(kNoRoomText)) ? GameEnd::NoRoom : GameEnd::UpdateFailed;
        }
        const auto* login = UIMgr::GetUI<LoginUI>("LoginUI");
        if (login && login->firstloginPanel && login->firstloginPanel->Object().IsActive()) return GameEnd::Login;
    }
    return GameEnd::Stuck;
}

GameEnd WaitForGame() {
    const pid_t game = fork();
    if (game == 0) _exit(static_cast<int>(Play()));
    int status = 0;
    waitpid(game, &status, 0);
    const bool hasEnded = WIFEXITED(status) && WEXITSTATUS(status) <= static_cast<int>(GameEnd::Stuck);
    return hasEnded ? static_cast<GameEnd>(WEXITSTATUS(status)) : GameEnd::Crashed;
}

}  // namespace

/// Replaces the system's `rename`, so that a test can kill the game or fill the disk at any move of a pack file.
extern "C" int rename(const char* from, const char* to) noexcept {
    if (std::strstr(to, "/AssetPack")) NoticeMove();
    // Calling `rename` here would recurse into this function.
    return renameat(AT_FDCWD, from, AT_FDCWD, to);
}

GameStarts::GameStarts(const std::string& persistentFolder)
    : maker([persistentFolder](const GameStart& start) {
          Folders::persistent = persistentFolder;
          order = start;
          return WaitForGame();
      }) {}
