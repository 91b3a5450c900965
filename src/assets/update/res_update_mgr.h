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

/// Updates the asset packs on the device before the login: compares them with the server's list, asks the player, and
/// downloads what has changed. The packs in use are not touched until the last file has arrived. The next pass
/// continues an interrupted download.
class ResUpdateMgr : public Component {
public:
    enum class State : int { None, UpdateAssetPack, Finish };

    /// Starts an update. If the address is empty, the server has no update for this version, and the packs on the
    /// device are deleted.
    static void Init(std::string_view assetServer);
    /// Ends the current pass, if there is one, and starts a new pass: compares the packs with the server's list again,
    /// and downloads the changes.
    static void CheckToUpdate();

    static constinit Event<void(int index, int total)> Event_Verifying;
    static constinit Event<void(int current, int total, const std::string& file, int percent)> Event_Downloading;
    static constinit Event<void()> Event_DownloadFinish;  ///< raised when the start of the game can continue

    /// Returns nullopt if a line is malformed, or if a path occurs twice.
    static std::optional<VersionInfo> ParseVersionInfoByContent(std::string_view versionFileContent);
    /// Returns an empty list if there is no such file.
    static std::optional<VersionInfo> ParseVersionInfoByPath(const std::string& path);

    /// Returns false if something could not be deleted, after asking the player to contact support.
    static bool DeleteAllLocalDownloadedPatchAssets();

    static constinit Ref<ResUpdateMgr> Instance;
    static constinit State CurrentState;

    void Created() override { Instance = this; }
    void Step(float seconds) override;
    void Destroyed() override { EndPass(); }

private:
    /// The result of `Try`, which runs a step that writes to the disk.
    struct Stored {
        std::string error;  ///< empty if the step has succeeded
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
    void ConfirmCallback(bool yes);  ///< if `yes` is false, ends the game; but the dialog only offers "yes" at present
    static void ShowRestartDialog();
    static void ShowContactDialog(const std::string& content);

    std::string ServerBaseURL;
    std::string serverVersionTextCache;
    std::shared_ptr<const VersionInfo> server;  ///< the parsed `serverVersionTextCache`
    std::string wholeList;                      ///< the last list of this run whose files were all found or downloaded
    std::deque<UpdateFileInfo> willDownloadFileList;
    int changeFileCount = 0, downloadSucceedCount = 0, downloadErrorCount = 0;
    std::string firstDownloadErrorMessage;  ///< the first error since the start of the program
    std::string downloadingFile;
    bool updateFinish = false, updateProgress = false, needsRestart = false;

    int passNumber = 0;
    TaskHandle pass;
    std::shared_ptr<WebRequest> downloadingClient;
    /// The answer to the last request, and its error, which is empty if the request has succeeded.
    std::string received, requestError;
    Pending<Stored> storing;
    Stopwatch stopwatch;

    BOOST_DESCRIBE_CLASS(ResUpdateMgr, (Component), (), (), ())
};
