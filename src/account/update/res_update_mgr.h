#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "core/resources/version_info.h"
#include "engine/base/clock.h"
#include "engine/base/event.h"
#include "engine/base/worker.h"
#include "engine/scene/component.h"
#include "engine/scene/task.h"

class WebRequest;

/// Updates the asset packs on the device before the login. The old packs stay in use until all new ones are complete.
/// An interrupted download continues at the next attempt.
class ResUpdateMgr : public Component {
public:
    enum class State : int { None, UpdateAssetPack, Finish };

    /// Starts an update. If the address is empty, the server has no update for this version, and packs from earlier
    /// updates are deleted.
    static void Init(std::string_view assetServer);
    /// Compares the packs with the server's list and downloads the changes. Stops an update that is still running.
    static void CheckToUpdate();

    static constinit Event<void(int index, int total)> Event_Verifying;
    static constinit Event<void(int current, int total, const std::string& file, int percent)> Event_Downloading;
    /// Raised when the update is finished or not needed. Not raised if the game has to be restarted.
    static constinit Event<void()> Event_DownloadFinish;

    /// Returns nullopt if a line is malformed, or if a path occurs twice.
    static std::optional<VersionInfo> ParseVersionInfoByContent(std::string_view versionFileContent);
    /// Like `ParseVersionInfoByContent`, but reads a file. Returns an empty list if the file does not exist.
    static std::optional<VersionInfo> ParseVersionInfoByPath(const std::string& path);

    /// Deletes all packs. If that fails, asks the player to contact support and returns false.
    static bool DeleteAllLocalDownloadedPatchAssets();

    static constinit Ref<ResUpdateMgr> Instance;
    static constinit State CurrentState;

    void Created() override { Instance = this; }
    void Step(float seconds) override;
    void Destroyed() override { EndPass(); }

private:
    /// The result of writing to the disk.
    struct Stored {
        std::string error;  ///< empty on success
        bool hasNoRoom = false;
    };
    static Stored Try(const std::function<void()>& step);

    void EndPass();
    /// Runs the action in the next frame, unless the update is stopped or restarted before.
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
    void ConfirmCallback();  ///< starts the download
    static void ShowRestartDialog();
    static void ShowContactDialog(const std::string& content);

    std::string ServerBaseURL;
    std::string serverVersionTextCache;
    std::shared_ptr<const VersionInfo> server;  ///< the parsed `serverVersionTextCache`
    std::string wholeList;                      ///< text of the last version file whose packs were all installed
    std::deque<UpdateFileInfo> willDownloadFileList;
    int changeFileCount = 0, downloadSucceedCount = 0, downloadErrorCount = 0;
    std::string firstDownloadErrorMessage;  ///< the first error since the start of the program
    std::string downloadingFile;
    bool updateFinish = false, updateProgress = false, needsRestart = false;

    int passNumber = 0;
    TaskHandle pass;
    std::shared_ptr<WebRequest> downloadingClient;
    /// The answer to the last request, and its error. The error is empty on success.
    std::string received, requestError;
    Pending<Stored> storing;
    Stopwatch stopwatch;

    BOOST_DESCRIBE_CLASS(ResUpdateMgr, (Component), (), (), ())
};
