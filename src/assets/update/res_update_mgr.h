#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "core/resources/version_info.h"
#include "engine/base/event.h"
#include "engine/base/worker.h"
#include "engine/scene/clock.h"
#include "engine/scene/component.h"
#include "engine/scene/task.h"

class WebRequest;

/// Brings the asset packs on the player's device up to date before the login: compares them with the server's list,
/// asks the player, and loads what has changed. The packs in use stay as they are until the last file has come; what
/// was broken off half way goes on with the next pass.
class ResUpdateMgr : public Component {
public:
    enum class State : int { None, UpdateAssetPack, Finish };

    /// Without an address the server has no update for this version, and the packs on the device are deleted.
    static void Init(std::string_view assetServer);
    /// A new pass, which ends the one that runs.
    static void CheckToUpdate();

    static constinit Event<void(int index, int total)> Event_Verifying;
    static constinit Event<void(int current, int total, const std::string& file, int percent)> Event_Downloading;
    static constinit Event<void()> Event_DownloadFinish;  ///< the start-up may go on

    /// None when a line is malformed or a path stands there twice.
    static std::optional<VersionInfo> ParseVersionInfoByContent(std::string_view versionFileContent);
    /// Empty when there is no such file.
    static std::optional<VersionInfo> ParseVersionInfoByPath(const std::string& path);

    /// False when something could not be deleted; the player has been sent to the support then.
    static bool DeleteAllLocalDownloadedPatchAssets();

    static constinit Ref<ResUpdateMgr> Instance;
    static constinit State CurrentState;

    void Created() override { Instance = this; }
    void Step(float seconds) override;
    void Destroyed() override { EndPass(); }

private:
    /// How a step on the disk has ended.
    struct Stored {
        std::string error;  ///< none means success
        bool hasNoRoom = false;
    };
    static Stored Try(const std::function<void()>& step);

    void EndPass();
    /// Runs the action in the next frame, unless another pass has begun by then.
    void Later(std::function<void(ResUpdateMgr&)> action);

    Task FetchVersionFile();
    Task CheckFile(std::string serverText);
    Task Fetch(std::string address, std::int64_t largest);
    Task DownloadFiles();
    Task DownloadFile(UpdateFileInfo file);
    Task SealUpdate();

    void Queue(const UpdateFileInfo& file);
    void ReportDownload(const UpdateFileInfo& file) const;
    void UpdateFileFinish();

    void ShowFailure(const std::string& content);
    void ShowFailure(const Stored& step);
    void ShowDownloadConfirmDialog();
    void ConfirmCallback(bool yes);  ///< no ends the game; today's dialog offers only yes
    static void ShowRestartDialog();
    static void ShowContactDialog(const std::string& content);

    std::string ServerBaseURL;
    std::string serverVersionTextCache;
    std::shared_ptr<const VersionInfo> server;  ///< the same list, read
    std::string wholeList;                      ///< all that it names was there in this run
    std::deque<UpdateFileInfo> willDownloadFileList;
    int changeFileCount = 0, downloadSucceedCount = 0, downloadErrorCount = 0;
    std::string firstDownloadErrorMessage;  ///< of the whole run
    std::string downloadingFile;
    bool updateFinish = false, updateProgress = false, needsRestart = false;

    int passNumber = 0;
    TaskHandle pass;
    std::shared_ptr<WebRequest> downloadingClient;
    std::string received, requestError;  ///< of the last request; no error means success
    Pending<Stored> storing;
    Stopwatch stopwatch;

    BOOST_DESCRIBE_CLASS(ResUpdateMgr, (Component), (), (), ())
};
