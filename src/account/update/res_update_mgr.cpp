/*
 * Brings the packs on the device in line with a resource server's list, in passes that can be cut
 * short and started anew. A pass fetches the list, compares the local files with it, asks the
 * player, downloads the differing files one by one and seals the result. These steps are tasks
 * that wait for the web and for worker threads, which check and store files. Ending a pass raises
 * its number, and callbacks that carry an older number do nothing. Success is only flagged by the
 * tasks; Step then raises the final event or asks for a restart.
 */
#include "account/update/res_update_mgr.h"

#include <algorithm>
#include <cmath>
#include <filesystem>

#include "account/analytics/tdga_model.h"
#include "account/notices/inform_ui.h"
#include "account/platform/zorv_game_call_native.h"
#include "account/update/ios_util.h"
#include "account/web/server_choice.h"
#include "core/app/login_state.h"
#include "core/app/running_game.h"
#include "core/resources/file_util_addon.h"
#include "core/resources/pack_store.h"
#include "core/resources/res_mgr.h"
#include "core/text/l10n_mgr.h"
#include "core/text/word_for_word.h"
#include "engine/base/debug.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/device/device.h"
#include "engine/device/web.h"
#include "engine/scene/queue.h"
#include "engine/scene/register.h"
#include "ui/dialogs/confirm_ui.h"
#include "ui/dialogs/question.h"
#include "ui/windows/ui_mgr.h"

// The explicit instantiation makes the template's static members exist for this class, although no
// other code here uses them.
template class RegisterClass<ResUpdateMgr>;

// Carries the number of files checked so far and the number of files in the server's list.
constinit Event<void(int, int)> ResUpdateMgr::Event_Verifying;
// Carries the finished downloads, the number of files to download, the path of the current file
// and the percentage of that file alone.
constinit Event<void(int, int, const std::string&, int)> ResUpdateMgr::Event_Downloading;
constinit Event<void()> ResUpdateMgr::Event_DownloadFinish;
// Must be set before Init gets as far as asking a server, and before CheckToUpdate.
constinit Ref<ResUpdateMgr> ResUpdateMgr::Instance;
constinit ResUpdateMgr::State ResUpdateMgr::CurrentState = State::None;

namespace {

// Stands between the platform folder and a file's path. It brings both slashes, because neither
// neighbour adds one.
constexpr std::string_view FileType = "/AssetPack/";
// Size limits for downloads, in bytes.
constexpr std::int64_t kLargestList = 16 << 20, kLargestFile = 1 << 30;
/// While the packs are checked, the progress is shown again after about this many bytes.
constexpr std::int64_t kCheckedAtOnce = 4 << 20;

// Ids for L10NMgr::GetText. The texts of kDownloadSize and kNetworkKind are used as patterns that
// take one value each.
enum Texts : int {
    kDownloadSize = 20000009,
    kNetworkKind = 20000010,
    kWifi = 20000011,
    kData = 20000012,
    kCarrier = 20000013,
    kOtherNetwork = 20000014,
    kDownload = 20000015,
    kNoRoom = 20000016,
    kSure = 31600012,
};

std::string LocalPath(std::string_view path) {
    return ResMgr::GetAssetPackFullName(path);
}

/// True for old devices, which need pictures in another format.
bool IsOldDevice(const DeviceModelInfo& model) {
    // An iPhone of generation 5 counts as old, because 5 < 6, and one of generation 6 does not.
    // The type must match exactly, and a type that is not listed counts as new.
    constexpr std::pair<std::string_view, int> kFirstNewGenerations[] = {{"iPad", 4}, {"iPhone", 6}, {"iPod", 6}};
    return std::ranges::any_of(kFirstNewGenerations, [&](const auto& entry) {
        return model.type == entry.first && model.generation < entry.second;
    });
}

std::string PlatformFolder() {
    const Device& device = Device::Get();
    if (device.platform == "Android") return "Android";
    if (device.platform == "iOS") {
        DeviceModelInfo model;
        iOSUtil::GetDeviceModelInfo(device.model, model);
        return IsOldDevice(model) ? "iOS_PVRTC" : "iOS";
    }
    // The pass still goes on with the folder name below, so the server is asked for that folder.
    Debug::LogError("未知平台，请在资源服务器上添加相应的平台目录");
    return "unknow_platform";
}

bool MeansNoRoom(const std::error_code& error) {
    // Disk full, quota used up, and file too large. Only the number is compared, not the error's
    // category, so the codes are taken as errno values.
    constexpr int kReasons[] = {ENOSPC, EDQUOT, EFBIG};
    return std::ranges::find(kReasons, error.value()) != std::end(kReasons);
}

bool HoldsShippedPacks() {
    const auto list = PackStore::ReadShipped(PackStore::VERSION_FILE);
    // Blocks until the list is read, because Init needs the answer before it can choose its
    // branch.
    list.Wait();
    return PackStore::IsInUse(list.Result().bytes);
}

/// Lets the game use the packs on the device if they are complete and belong to this version of the program. Call this
/// if there is no update.
void TrustWholePacks() {
    // Packs already in use are not checked again, so this function can only turn the flag off. The
    // check of the files is skipped if the packs belong to another program version.
    if (!ResMgr::noLocalHotAssets) return;
    ResMgr::noLocalHotAssets = !PackStore::AreOfThisProgram() || !PackStore::AreRequiredFilesWhole();
}

std::string NetworkText() {
    switch (Device::Get().network) {
        case NetworkKind::Local:
            return L10NMgr::GetText(kWifi);
        case NetworkKind::Carrier:
            return L10NMgr::GetText(kCarrier) + "/" + L10NMgr::GetText(kData);
        default:
            return L10NMgr::GetText(kOtherNetwork);
    }
}

// Runs on a worker thread, so it works on its own copy of the list and touches no member of the
// manager.
std::vector<UpdateFileInfo> WithoutIntactFiles(std::vector<UpdateFileInfo> files) {
    std::erase_if(files, [](const UpdateFileInfo& file) {
        // If the check ends before it assigns a result, the file counts as changed and is
        // downloaded again.
        bool isThere = false;
        Guarded([&] { isThere = PackStore::Has(file); });
        return isThere;
    });
    return files;
}

/// Shows a message about an update. If the game is reconnecting in the background, opens the login screen first,
/// because the game has to be loaded again.
void Tell(const Information& news, std::function<void()> onPressed) {
    RunningGame::Event_LoginScreenWanted();
    news.Show(std::move(onPressed));
}

}  // namespace

// --- passes

void ResUpdateMgr::Init(std::string_view assetServer) {
    // Ends the earlier pass first, so that none of its writes is still running while the code
    // below judges or deletes the packs.
    if (Instance) Instance->EndPass();
    if (assetServer.empty()) {
        const bool hasShippedPacks = !ResMgr::ShippedPackIndex().empty();
        if (hasShippedPacks && HoldsShippedPacks()) {
            // The packs can be used: the boot scene has checked that they are complete.
            ResMgr::noLocalHotAssets = false;
            return Event_DownloadFinish();
        }
        // After a failed deletion the contact dialog is already open. Neither the final event nor
        // a restart follows, so the game does not go on with half-deleted packs.
        if (!DeleteAllLocalDownloadedPatchAssets()) return;
        // needs a restart, because the shipped packs are only copied when the program starts
        if (hasShippedPacks) return ShowRestartDialog();
        return Event_DownloadFinish();
    }
    if (ServerChoice::RedirectToReview) {
        TrustWholePacks();
        return Event_DownloadFinish();
    }
    // The folder is appended directly, so any separator must already be at the end of assetServer.
    // For the folder "iOS", files are then requested under "iOS/AssetPack/".
    Instance->ServerBaseURL = std::string(assetServer) + PlatformFolder();
    CheckToUpdate();
}

// Cancels whatever is running and resets the flags that Step reads. Init and CheckToUpdate call it
// in succession, so it must also work when no pass is active.
void ResUpdateMgr::EndPass() {
    // Makes waiting callbacks stale: an action queued under number 3 does nothing once the number
    // is 4.
    ++passNumber;
    pass.Stop();
    if (downloadingClient) downloadingClient->Abort();
    downloadingClient = nullptr;
    if (storing) storing.Wait();  // finish writing before the files are checked again
    storing = {};
    // Clearing updateFinish also drops a finish that Step has not reported yet.
    updateFinish = updateProgress = needsRestart = false;
}

// Hands the action to the main thread together with the current pass number. It captures the
// number instead of the object, so the action is dropped if the instance is gone or another pass
// has begun.
void ResUpdateMgr::Later(std::function<void(ResUpdateMgr&)> action) {
    RunOnMainThread([number = passNumber, action = std::move(action)] {
        if (Instance && Instance->passNumber == number) action(*Instance);
    });
}

// Also serves as the retry action of the failure dialog. A retry compares the files again, so
// those that were stored intact are not downloaded twice.
void ResUpdateMgr::CheckToUpdate() {
    Instance->EndPass();
    Instance->downloadSucceedCount = Instance->downloadErrorCount = 0;
    Debug::Log("ResUpdateMgr : CheckAssetPack");
    CurrentState = State::UpdateAssetPack;
    LoginState::ChangeLoadingSliderTextType(LoadingSliderTextType::DownloadingVerifyInfo);
    Instance->pass = StartTask(*Instance, Instance->FetchVersionFile());
}

void ResUpdateMgr::UpdateFileFinish() {
    // Indexed by the value of State, so the order must match that enum. The log shows the state
    // that is being left.
    constexpr std::string_view kNames[] = {"None", "UpdateAssetPack", "Finish"};
    Debug::Log(kNames[static_cast<int>(CurrentState)]);
    CurrentState = State::Finish;
    // Only sets a flag. Step raises the event, so its handlers run outside the task that called
    // this method.
    updateFinish = true;
}

void ResUpdateMgr::Step(float) {
    // The flag is cleared before the handlers run, so each finish is reported once, and a new pass
    // started by a handler can set it again.
    if (std::exchange(updateFinish, false)) {
        if (needsRestart) {
            ShowRestartDialog();
        } else {
            Event_DownloadFinish();
        }
    }
    // DownloadFile sets updateProgress, so fetching the version file causes no progress events.
    if (!updateProgress || !downloadingClient) return;
    // Rounds up: a progress of 0.123 is shown as 13.
    const int percent = static_cast<int>(std::ceil(downloadingClient->DownloadProgress() * 100));
    Event_Downloading(downloadSucceedCount, changeFileCount, downloadingFile, percent);
    if (downloadSucceedCount == changeFileCount) updateProgress = false;
}

// --- comparing

Task ResUpdateMgr::Fetch(std::string address, std::int64_t largest) {
    // Shared with the callback, so the answer's storage stays valid if this task is stopped while
    // the request is still open.
    auto answer = std::make_shared<std::optional<WebAnswer>>();
    downloadingClient =
        WebRequest::Send({.address = std::move(address), .largestAnswer = static_cast<std::size_t>(largest)},
                         [answer](const WebAnswer& got) { *answer = got; });
    const std::function<bool()> isThere = [answer] { return answer->has_value(); };
    co_await WaitUntil(isThere);
    // The result is left in two members: an empty requestError means success, and a failure leaves
    // received empty. With status 0 the answer's text is used as the message; a status of 404
    // gives "HTTP 404".
    const bool isGood = (*answer)->IsGood();
    received = isGood ? std::move((*answer)->text) : "";
    requestError = isGood ? "" : (*answer)->status == 0 ? (*answer)->text : Format("HTTP {0}", (*answer)->status);
}

Task ResUpdateMgr::FetchVersionFile() {
    const std::string address = ServerBaseURL + std::string(FileType) + std::string(PackStore::VERSION_FILE);
    Debug::Log("ResUpdateMgr : Download VersionInfo：" + address);
    // The size of the list is not known beforehand, so a fixed limit of 16 << 20 = 16,777,216
    // bytes applies. Files have their size in the list.
    co_await Fetch(address, kLargestList);
    if (!requestError.empty()) {
        Debug::LogFormat("请求{0}出错：{1}", address, requestError);
        ShowFailure(Format("Download versionInfo failed：\n{0}", requestError));
        co_return;
    }
    Debug::Log("WaitFetchVersionFile：" + received);
    LoginState::ChangeLoadingSliderTextType(LoadingSliderTextType::Verifying);
    // Moved into the task's own parameter, because each later download overwrites the member.
    co_await CheckFile(std::move(received));
}

Task ResUpdateMgr::CheckFile(std::string serverText) {
    changeFileCount = 0;
    willDownloadFileList.clear();
    // An empty answer is valid and means that there is no update, whereas text that can't be
    // parsed is a failure.
    if (serverText.empty()) {
        Debug::Log("下载内容为空字符串，无热更资源");
        TrustWholePacks();
        UpdateFileFinish();
        co_return;
    }
    // At a later login, such as after a reconnect, skip the slow check of all files if the list has not changed.
    if (!LoginState::IsFirstLogin && serverText == wholeList) {
        UpdateFileFinish();
        co_return;
    }
    auto list = ParseVersionInfoByContent(serverText);
    // A public network may have answered with its sign-in page instead of the list.
    if (!list || list->files.empty()) {
        ShowFailure("Download versionInfo failed：\nThe answer is no version file");
        co_return;
    }
    // Shared and constant, because the workers that store files keep their own reference while
    // they run.
    server = std::make_shared<const VersionInfo>(std::move(*list));
    // Kept exactly as received: SealUpdate passes it to the pack store, and a later login compares
    // it with wholeList.
    serverVersionTextCache = std::move(serverText);
    co_await NextFrame();  // parsing the server's and the local list in one frame would freeze the screen
    // Serves only the log. The files are compared even if the versions are equal, and an
    // unreadable local list counts as empty.
    const VersionInfo local = ParseVersionInfoByPath(LocalPath(PackStore::VERSION_FILE)).value_or(VersionInfo());
    Debug::Log("服务器Version : " + server->version);
    Debug::Log("本地Version : " + local.version);
    Debug::Log(server->version != local.version
                   ? "Version不一致，开始比较文件"
                   : "Version一致，开始比较文件（因为可能存在下载到一半退出导致文件不完整）");

    // A worker thread checks the files, so that the screen does not freeze. It checks several small files at once,
    // because this task continues only once a frame.
    const int total = static_cast<int>(server->files.size());
    std::vector<UpdateFileInfo> part;
    std::int64_t bytes = 0;
    int index = 0;
    for (const auto& [path, file] : server->files) {
        part.push_back(file);
        // Files of 1, 2 and 1 MiB fill one batch of 4 MiB. The cap keeps the sum below 8 MiB,
        // however large a size the list states.
        bytes += std::min(file.fileSize, kCheckedAtOnce);
        // The test of the index sends off the last batch even if it is small.
        if (++index < total && bytes < kCheckedAtOnce) continue;
        const auto changed = Pending<std::vector<UpdateFileInfo>>::Start(
            [part = std::exchange(part, {})] { return WithoutIntactFiles(part); });
        co_await changed;
        // Queued here after the wait, not in the worker, so only this task's thread touches the
        // download list.
        for (const UpdateFileInfo& missing : changed.Result()) Queue(missing);
        Event_Verifying(index, total);
        bytes = 0;
    }
    // Taken from the queue, because Queue can merge entries. It must be set before DownloadFiles
    // empties the queue.
    changeFileCount = static_cast<int>(willDownloadFileList.size());
    // This task ends here. If the player agrees, ConfirmCallback starts the download as a new
    // task.
    if (changeFileCount > 0) co_return Later(&ResUpdateMgr::ShowDownloadConfirmDialog);
    Debug::Log("没有文件需要更新");
    // Sealing is needed even without downloads, because an earlier pass may have stored all files
    // and ended before its seal.
    co_await SealUpdate();
}

void ResUpdateMgr::Queue(const UpdateFileInfo& file) {
    const UpdateFileInfo* loaded = server->Find(PackStore::TravelName(file.filePath));
    // download the pack's archive if the list has one, otherwise the pack itself
    const UpdateFileInfo& wanted = loaded ? *loaded : file;
    const auto isSame = [&](const UpdateFileInfo& queued) { return queued.filePath == wanted.filePath; };
    // If two entries lead to the same file, it is neither downloaded nor counted twice.
    if (std::ranges::any_of(willDownloadFileList, isSame)) return;
    const bool isNew = !std::filesystem::exists(LocalPath(file.filePath));
    Debug::Log((isNew ? "本地没有文件，需要下载 : " : "文件需要更新 : ") + wanted.filePath);
    willDownloadFileList.push_back(wanted);
}

std::optional<VersionInfo> ResUpdateMgr::ParseVersionInfoByContent(std::string_view versionFileContent) {
    return ReadVersionInfo(versionFileContent);
}

// A missing file gives an empty list, and a file that can't be read gives no value, so a caller
// can tell the two apart.
std::optional<VersionInfo> ResUpdateMgr::ParseVersionInfoByPath(const std::string& path) {
    try {
        if (std::filesystem::exists(path)) return ParseVersionInfoByContent(ReadFile(path));
    } catch (const std::exception& error) {
        Debug::LogError(error.what());
        return std::nullopt;
    }
    Debug::Log("版本信息文件不存在 : " + path);
    return VersionInfo();
}

// --- downloading

Task ResUpdateMgr::DownloadFiles() {
    // A failed file is counted and the loop goes on, so the remaining files are still stored and a
    // retry has less to do.
    while (!willDownloadFileList.empty()) {
        const UpdateFileInfo file = std::move(willDownloadFileList.front());
        willDownloadFileList.pop_front();
        co_await DownloadFile(file);
        // Stop if the disk is full: the other files would not fit either.
        if (storing.Result().hasNoRoom) co_return ShowFailure(storing.Result());
    }
    // Each file raises one of the two counters, so equality means that none failed. An incomplete
    // set is not sealed.
    if (downloadSucceedCount == changeFileCount) {
        co_await SealUpdate();
    } else {
        ShowFailure(Format("{0} assets download failed\nError : {1}", downloadErrorCount, firstDownloadErrorMessage));
    }
}

Task ResUpdateMgr::DownloadFile(UpdateFileInfo file) {
    stopwatch.Restart();
    downloadingFile = file.filePath;
    Debug::Log("开始更新文件" + file.filePath);
    updateProgress = true;
    const std::string address = ServerBaseURL + std::string(FileType) + file.filePath;
    // A stated size of 5 MiB is also the limit for the answer; a stated 2 GiB is cut to 1 GiB.
    co_await Fetch(address, std::min(file.fileSize, kLargestFile));
    if (requestError.empty()) {
        // The worker owns the list, the file's entry and the bytes. It can therefore finish its
        // write even if this task is stopped, and EndPass waits for it.
        storing = Pending<Stored>::Start([list = server, file, bytes = std::move(received)] {
            return Try([&] { PackStore::Put(*list, file, bytes); });
        });
        co_await storing;
        // Errors in storing take the same path as errors in downloading from here on.
        requestError = storing.Result().error;
    }
    if (requestError.empty()) {
        ReportDownload(file);
        ++downloadSucceedCount;
        co_return;
    }
    Debug::Log("资源下载出错：" + requestError);
    ++downloadErrorCount;
    if (firstDownloadErrorMessage.empty()) firstDownloadErrorMessage = requestError;
}

/// Call when all new packs are complete. Switches to them, or asks for a restart if the player was already in the game.
Task ResUpdateMgr::SealUpdate() {
    // Shared with the worker. It stays false if sealing throws, so a failed seal leads to the
    // failure dialog and not to a restart.
    const auto changesPacks = std::make_shared<bool>(false);
    storing = Pending<Stored>::Start(
        [changesPacks, list = serverVersionTextCache] { return Try([&] { *changesPacks = PackStore::Seal(list); }); });
    co_await storing;
    Stored sealed = storing.Result();
    needsRestart = *changesPacks && !LoginState::IsFirstLogin;
    // Takes over the packs only after a successful seal. If a restart is needed, this is left out
    // and the running game keeps its current packs.
    if (sealed.error.empty() && !needsRestart) sealed = Try(&PackStore::TakeOver);
    if (!sealed.error.empty()) co_return ShowFailure(sealed);
    if (!needsRestart) {
        // Remembered only when the packs are in use, so that the shortcut in CheckFile can't skip
        // a restart that is still due.
        wholeList = serverVersionTextCache;
        ResMgr::noLocalHotAssets = false;
    }
    UpdateFileFinish();
}

// Turns exceptions into a value, so that a failure in a worker reaches the waiting task.
// std::system_error must be caught first, because it derives from std::exception and only it has
// the code that reveals a full disk.
ResUpdateMgr::Stored ResUpdateMgr::Try(const std::function<void()>& step) {
    try {
        step();
        return {};
    } catch (const std::system_error& error) {
        return {error.what(), MeansNoRoom(error.code())};
    } catch (const std::exception& error) {
        return {error.what()};
    }
}

/// Returns the speed in KB/s, rounded down to one significant digit.
static int SpeedOf(std::int64_t size, std::int64_t milliseconds) {
    // Counts at least one millisecond, which avoids a division by zero for very fast downloads.
    const float seconds = static_cast<float>(std::max<std::int64_t>(milliseconds, 1)) * 0.001f;
    const std::int64_t kilobytes = size / 1024;
    const int speed = static_cast<int>(static_cast<float>(kilobytes) / seconds);
    // For 1536 KB/s the unit grows to 1000, and 1536 / 1000 * 1000 gives 1000. Speeds below 10
    // stay as they are.
    int unit = 1;
    while (speed / unit >= 10) unit *= 10;
    return speed / unit * unit;
}

void ResUpdateMgr::ReportDownload(const UpdateFileInfo& file) const {
    // The stopwatch started before the request, so the time includes storing the file.
    const std::int64_t milliseconds = stopwatch.Milliseconds();
    const std::string speed = std::to_string(SpeedOf(file.fileSize, milliseconds));
    Debug::LogFormat("{0}--{1}---{2}", file.filePath, file.fileSize, milliseconds);
    Debug::LogFormat("{0}的下载速度为{1}KB/s", file.filePath, speed);
    RunOnMainThread([path = file.filePath, speed] { TDGAModel::DownLoadEvent(path, speed); });
    Debug::LogFormat("更新文件成功: {0}", file.filePath);
}

// --- dialogs

void ResUpdateMgr::ShowFailure(const std::string& content) {
    // The dialog's button starts a new pass. If this pass ends before the action runs, the failure
    // is neither reported nor shown.
    Later([content](ResUpdateMgr&) {
        TDGAModel::UserErrorEvent(SelfEvent::GAME_CLICENT_RUN_EX, content);
        if (auto* dialog = UIMgr::ShowUI<InformUI>("InformUI")) {
            dialog->SetDetail("ResUpdateMgr", content, &CheckToUpdate);
        }
    });
}

void ResUpdateMgr::ShowFailure(const Stored& step) {
    ShowFailure(step.hasNoRoom ? L10NMgr::GetText(kNoRoom) : step.error);
}

void ResUpdateMgr::ShowDownloadConfirmDialog() {
    std::int64_t size = 0;
    // Uses the same cap as DownloadFile, so the size shown agrees with the limits of the
    // downloads.
    for (const UpdateFileInfo& file : willDownloadFileList) size += std::min(file.fileSize, kLargestFile);
    const std::string content = Format(L10NMgr::GetText(kDownloadSize), FileUtilAddon::GetFileSizeString(size)) + "\n" +
                                Format(L10NMgr::GetText(kNetworkKind), NetworkText());
    // The dialog may stay open longer than its pass. Pressing the button then does nothing,
    // because the numbers differ.
    Tell({.content = content, .button = L10NMgr::GetText(kDownload)}, [number = passNumber] {
        if (Instance && Instance->passNumber == number) Instance->ConfirmCallback();
    });
}

void ResUpdateMgr::ConfirmCallback() {
    if (!UIMgr::IsOpen("LoginUI")) UIMgr::ShowUI("LoginUI");
    LoginState::ChangeLoadingSliderTextType(LoadingSliderTextType::DownloadingHotPatch);
    // Replaces the task that compared the files, which has already ended by the time the player
    // can confirm.
    pass = StartTask(*this, DownloadFiles());
}

void ResUpdateMgr::ShowRestartDialog() {
    const bool isChinese = ZorvGameCallNative::GetCountryShortName() == "CN";
    const std::string content =
        isChinese ? InGameLanguage("资源更新完成，需重启游戏，点击[确定]将退出游戏")
                  : "Resource updated. Please restart the game to load again. Tap OK to exit the game.";
    Tell({.content = content, .button = L10NMgr::GetText(kSure)}, &Device::Quit);
}

void ResUpdateMgr::ShowContactDialog(const std::string& content) {
    auto* dialog = UIMgr::ShowUI<ConfirmUI>("ConfirmUI");
    if (!dialog) return;
    dialog->SetContentText(content);
    dialog->SetYesButtonText(InGameLanguage("联系客服"));
    dialog->SetNoButtonText(InGameLanguage("退出游戏"));
    dialog->SetCallback([](bool yes) {
        // Declining quits the game, so the player can't go on with packs that could not be
        // deleted.
        if (!yes) return Device::Quit();
        UIMgr::ShowUI("SendMailUI");
    });
}

// --- deleting

bool ResUpdateMgr::DeleteAllLocalDownloadedPatchAssets() {
    try {
        PackStore::DeleteAll();
    } catch (const std::exception& error) {
        ShowContactDialog(Format(InGameLanguage("清除热更资源异常:{0}, Exception:{1}"), LocalPath(""), error.what()));
        return false;
    }
    // Set only after the deletion succeeded. On failure the flag keeps its value and the caller
    // has to stop.
    ResMgr::noLocalHotAssets = true;
    Debug::Log("清除热更资源成功");
    return true;
}
