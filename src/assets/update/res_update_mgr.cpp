/*
 * Brings the downloaded packs in line with the server's version file. A pass runs from
 * `CheckToUpdate` through `FetchVersionFile` and `CheckFile` to a question for the player, and a
 * yes starts `DownloadFiles`. The tasks leave their outcome in counters and flags, which `Step`
 * turns into events or the restart dialog. Each pass has a number, and `EndPass` raises it, so
 * that queued actions and open dialogs of an earlier pass have no effect. Files are compared by
 * their hashes, not by the version, which lets an interrupted download continue.
 */
#include "assets/update/res_update_mgr.h"

#include <algorithm>
#include <cmath>
#include <filesystem>

#include "account/analytics/tdga_model.h"
#include "account/login/login_ui_model.h"
#include "account/platform/zorv_game_call_native.h"
#include "assets/update/ios_util.h"
#include "core/app/game_mgr.h"
#include "core/basics/hash_util.h"
#include "core/log/debug.h"
#include "core/resources/file_util_addon.h"
#include "core/resources/res_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/files.h"
#include "engine/base/hash.h"
#include "engine/base/zip.h"
#include "engine/device/device.h"
#include "engine/device/web.h"
#include "engine/scene/register.h"
#include "net/thread_util.h"
#include "ui/dialogs/confirm_ui.h"
#include "ui/dialogs/inform_ui.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<ResUpdateMgr>;

constinit Event<void(int, int)> ResUpdateMgr::Event_Verifying;
constinit Event<void(int, int, const std::string&, int)> ResUpdateMgr::Event_Downloading;
constinit Event<void()> ResUpdateMgr::Event_DownloadFinish;
constinit Ref<ResUpdateMgr> ResUpdateMgr::Instance;
constinit ResUpdateMgr::State ResUpdateMgr::CurrentState = State::None;

namespace {

constexpr std::string_view FileType = "/AssetPack/";
constexpr const char* kVersionFile = "versionInfo.txt";
constexpr std::int64_t kLargestList = 16 << 20, kLargestFile = 1 << 30;  // whatever size the list claims

enum Texts : int {
    kDownloadSize = 20000009,
    kNetworkKind = 20000010,
    kWifi = 20000011,
    kData = 20000012,
    kCarrier = 20000013,
    kOtherNetwork = 20000014,
    kDownload = 20000015,
    kSure = 31600012,
};

std::string LocalPath(std::string_view path) {
    return ResMgr::GetAssetPackFullName(path);
}

/// Older devices read pictures of another format.
bool IsOldDevice(const DeviceModelInfo& model) {
    // The first generation that counts as new. For example, "iPhone5,3" is old because 5 < 6,
    // while "iPhone6,2" is not. A type that is not listed counts as new.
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
        // The result can be ignored: if the text can't be read, `model` keeps the type "Failed",
        // which matches no entry, and the folder is "iOS".
        iOSUtil::GetDeviceModelInfo(device.model, model);
        return IsOldDevice(model) ? "iOS_PVRTC" : "iOS";
    }
    Debug::LogError("未知平台，请在资源服务器上添加相应的平台目录");
    return "unknow_platform";
}

/// The two files that say what lies in the packs come as they are, all others in an archive.
bool IsPlainFile(std::string_view path) {
    return path == "AssetPack" || path == "assetPackIni.txt";
}
bool MustUnpack(std::string_view path) {
    // Looks for parts of the path, unlike `IsPlainFile`, which compares the whole: "ui.zip" is
    // unpacked, but "AssetPack.zip" is not.
    return path.find("AssetPack") == path.npos && path.find("assetPackIni") == path.npos &&
           path.find(".zip") != path.npos;
}

struct Stored {
    bool isGood = false;
    std::string error;
};

/// Leaves what is there unless the new file is whole. The archive itself comes last, so that one that could not be
/// unpacked is loaded again next time.
Stored Store(const UpdateFileInfo& file, std::string bytes) {
    try {
        // The listed hash is that of the file as sent, so an archive is checked before anything is
        // unpacked from it.
        if (Md5(bytes) != file.fileHash) return {false, file.filePath + " is damaged"};
        if (MustUnpack(file.filePath)) ZipReader::FromMemory(bytes, file.filePath).ExtractAll(LocalPath(""));
        WriteFile(LocalPath(file.filePath), bytes);
        return {true};
    } catch (const std::exception& error) {
        return {false, error.what()};
    }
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

/// A question with one answer.
void Tell(const std::string& content, const std::string& yes, std::function<void(bool)> answered) {
    auto* dialog = UIMgr::ShowUI<ConfirmUI>("ConfirmUI");
    // Without a dialog the question is dropped, and `answered` is never called.
    if (!dialog) return;
    dialog->SetContentText(content);
    dialog->SetYesButtonText(yes);
    dialog->SetNoButtonVisible(false, ConfirmUI::YesButtonSize::Middle);
    dialog->SetCallback(std::move(answered));
}

}  // namespace

// --- passes

void ResUpdateMgr::Init(std::string_view assetServer) {
    // A running pass must end before its folder is deleted or the server's address changes.
    if (Instance) Instance->EndPass();
    if (assetServer.empty()) {
        // No server means no downloaded content. If deleting fails, the event is not raised, and
        // the contact dialog is left on the screen.
        if (DeleteAllLocalDownloadedPatchAssets()) Event_DownloadFinish();
        return;
    }
    if (GameMgr::RedirectToReview) return Event_DownloadFinish();
    // No separator is added here, so `assetServer` has to bring its own. On Android, the addresses
    // then go on with "Android/AssetPack/" and the file's path.
    Instance->ServerBaseURL = std::string(assetServer) + PlatformFolder();
    CheckToUpdate();
}

void ResUpdateMgr::EndPass() {
    ++passNumber;
    pass.Stop();
    if (downloadingClient) downloadingClient->Abort();
    downloadingClient = nullptr;
    // Otherwise `Step` could still report the end or the progress of the pass that was just
    // stopped.
    updateFinish = updateProgress = false;
}

void ResUpdateMgr::Later(std::function<void(ResUpdateMgr&)> action) {
    // The number is copied now and compared when the action runs. If pass 3 queues an action and
    // pass 4 begins first, the action does nothing.
    ThreadUtil::QueueActionToMainThread([number = passNumber, action = std::move(action)] {
        if (Instance && Instance->passNumber == number) action(*Instance);
    });
}

void ResUpdateMgr::CheckToUpdate() {
    Instance->EndPass();
    Instance->downloadSucceedCount = Instance->downloadErrorCount = 0;
    Debug::Log("ResUpdateMgr : CheckAssetPack");
    CurrentState = State::UpdateAssetPack;
    LoginUIModel::ChangeLoadingSliderTextType(LoadingSliderTextType::DownloadingVerifyInfo);
    Instance->pass = StartTask(*Instance, Instance->FetchVersionFile());
}

void ResUpdateMgr::UpdateFileFinish() {
    constexpr std::string_view kNames[] = {"None", "UpdateAssetPack", "Finish"};
    Debug::Log(kNames[static_cast<int>(CurrentState)]);
    CurrentState = State::Finish;
    // `Step` raises the event later, outside the pass's own task.
    updateFinish = true;
}

void ResUpdateMgr::Step(float) {
    if (std::exchange(updateFinish, false)) {
        // A restart is needed if files were replaced after the first login. With 3 downloads, a
        // first login goes on and a later one gets the dialog; with 0 downloads, both go on.
        const bool canGoOn = LoginUIModel::IsFirstLogin || downloadSucceedCount == 0;
        if (canGoOn) {
            Event_DownloadFinish();
        } else {
            ShowRestartDialog();
        }
    }
    if (!updateProgress || !downloadingClient) return;
    const int percent = static_cast<int>(std::ceil(downloadingClient->DownloadProgress() * 100));
    Event_Downloading(downloadSucceedCount, changeFileCount, downloadingFile, percent);
    // Checked after the event, so that listeners still receive the full count once.
    if (downloadSucceedCount == changeFileCount) updateProgress = false;
}

// --- comparing

Task ResUpdateMgr::Fetch(std::string address, std::int64_t largest) {
    // Shared with the callback, which may outlive this coroutine if the pass is stopped; it then
    // still has a valid place to write to.
    auto answer = std::make_shared<std::optional<WebAnswer>>();
    downloadingClient =
        WebRequest::Send({.address = std::move(address), .largestAnswer = static_cast<std::size_t>(largest)},
                         [answer](const WebAnswer& got) { *answer = got; });
    const std::function<bool()> isThere = [answer] { return answer->has_value(); };
    co_await WaitUntil(isThere);
    const bool isGood = (*answer)->IsGood();
    received = isGood ? std::move((*answer)->text) : "";
    // The outcome for the caller: an empty `requestError` means success, with the answer in
    // `received`. With status 0 the text itself tells the error; otherwise the message is built
    // from the status, such as "HTTP 404".
    requestError = isGood ? "" : (*answer)->status == 0 ? (*answer)->text : Format("HTTP {0}", (*answer)->status);
}

Task ResUpdateMgr::FetchVersionFile() {
    const std::string address = ServerBaseURL + std::string(FileType) + kVersionFile;
    Debug::Log("ResUpdateMgr : Download VersionInfo：" + address);
    co_await Fetch(address, kLargestList);
    if (!requestError.empty()) {
        Debug::LogFormat("请求{0}出错：{1}", address, requestError);
        ShowFailure(Format("Download versionInfo failed：\n{0}", requestError));
        co_return;
    }
    Debug::Log("WaitFetchVersionFile：" + received);
    LoginUIModel::ChangeLoadingSliderTextType(LoadingSliderTextType::Verifying);
    co_await CheckFile(std::move(received));
}

Task ResUpdateMgr::CheckFile(std::string serverText) {
    changeFileCount = 0;
    willDownloadFileList.clear();
    // An empty version file means that the server offers no updates. The pass ends well, and local
    // files are neither compared nor deleted.
    if (serverText.empty()) {
        Debug::Log("下载内容为空字符串，无热更资源");
        UpdateFileFinish();
        co_return;
    }
    const auto server = ParseVersionInfoByContent(serverText);
    if (!server || server->files.empty()) {  // such as the sign-in page of a public network
        ShowFailure("Download versionInfo failed：\nThe answer is no version file");
        co_return;
    }
    co_await NextFrame();  // two long lists are too much for one
    // A missing and an unreadable list both end up empty here. Each server file then counts as
    // missing, and the deleting loop below has nothing to go through.
    const VersionInfo local = ParseVersionInfoByPath(LocalPath(kVersionFile)).value_or(VersionInfo());
    Debug::Log("服务器Version : " + server->version);
    Debug::Log("本地Version : " + local.version);
    // The version decides just the log text. The hashes are compared in both cases, because
    // `ConfirmCallback` stores the new list before the files have arrived.
    Debug::Log(server->version != local.version
                   ? "Version不一致，开始比较文件"
                   : "Version一致，开始比较文件（因为可能存在下载到一半退出导致文件不完整）");
    serverVersionTextCache = std::move(serverText);

    int index = 0;
    for (const auto& [path, file] : server->files) {
        std::string localHash;
        // The hash comes from the file on the device, not from the local list, so damage is
        // noticed too. A file that is not listed keeps an empty hash and is queued.
        if (local.Find(path)) {
            const auto hash =
                Pending<std::string>::Start([path = path] { return HashUtil::ComputeMD5(LocalPath(path)); });
            co_await hash;
            localHash = hash.Result();
        } else {
            Debug::Log("本地没有文件，需要下载 : " + path);
        }
        QueueIfChanged(*server, file, localHash);
        Event_Verifying(++index, static_cast<int>(server->files.size()));
        // One file per frame keeps the game responsive and shows the progress; 300 files take at
        // least 300 frames.
        co_await NextFrame();
    }
    for (const auto& [path, file] : local.files) {
        // Files that the server no longer lists are deleted before the player is asked. If one
        // can't be deleted, the pass stops here with the contact dialog.
        if (!server->Find(path) && !DeleteSpecificDownloadedPatchAssets(file)) co_return;
    }
    changeFileCount = static_cast<int>(willDownloadFileList.size());
    // This task ends here. If the player agrees, `ConfirmCallback` starts another one for the
    // downloads.
    if (changeFileCount > 0) co_return Later(&ResUpdateMgr::ShowDownloadConfirmDialog);
    Debug::Log("没有文件需要更新");
    UpdateFileFinish();
}

void ResUpdateMgr::QueueIfChanged(const VersionInfo& server, const UpdateFileInfo& file, std::string_view localHash) {
    if (localHash == file.fileHash) return;
    const bool isItself = IsPlainFile(file.filePath) || file.filePath.find(".zip") != file.filePath.npos;
    // Files inside an archive can't be loaded alone. If "ui/main" has changed and the server lists
    // "ui/main.zip", the archive is queued instead.
    const UpdateFileInfo* archive = isItself ? nullptr : server.Find(file.filePath + ".zip");
    const UpdateFileInfo& wanted = archive ? *archive : file;  // a file without an archive comes as it is
    // The archive may be queued already, for its own hash or for its content. A second entry would
    // load it twice and raise `changeFileCount`.
    if (std::ranges::find(willDownloadFileList, wanted.filePath, &UpdateFileInfo::filePath) !=
        willDownloadFileList.end()) {
        return;
    }
    Debug::Log("文件需要更新 : " + wanted.filePath);
    willDownloadFileList.push_back(wanted);
}

std::optional<VersionInfo> ResUpdateMgr::ParseVersionInfoByContent(std::string_view versionFileContent) {
    return ReadVersionInfo(versionFileContent);
}

std::optional<VersionInfo> ResUpdateMgr::ParseVersionInfoByPath(const std::string& path) {
    try {
        if (std::filesystem::exists(path)) return ParseVersionInfoByContent(ReadFile(path));
    } catch (const std::exception& error) {
        Debug::LogError(error.what());
        // Null stands for a file that exists but can't be read, whereas a missing file gives an
        // empty list.
        return std::nullopt;
    }
    Debug::Log("版本信息文件不存在 : " + path);
    return VersionInfo();
}

// --- downloading

Task ResUpdateMgr::DownloadFiles() {
    while (!willDownloadFileList.empty()) {
        const UpdateFileInfo file = std::move(willDownloadFileList.front());
        willDownloadFileList.pop_front();
        // A failed file does not stop the loop. The others are still loaded and stored, so the
        // next pass has less to do.
        co_await DownloadFile(file);
    }
    if (downloadSucceedCount == changeFileCount) co_return UpdateFileFinish();
    ShowFailure(Format("{0} assets download failed\nError : {1}", downloadErrorCount, firstDownloadErrorMessage));
}

// `file` is taken by value, because a reference might not survive the waits below.
Task ResUpdateMgr::DownloadFile(UpdateFileInfo file) {
    stopwatch.Restart();
    downloadingFile = file.filePath;
    Debug::Log("开始更新文件" + file.filePath);
    updateProgress = true;
    const std::string address = ServerBaseURL + std::string(FileType) + file.filePath;
    // The limit is the listed size, but at most 1 GiB: a list that claims 5 GiB still gets 1 GiB.
    co_await Fetch(address, std::min(file.fileSize, kLargestFile));
    if (requestError.empty()) {
        // The work owns its copy of `file` and the bytes and does not touch this object, so it can
        // outlast a stopped pass.
        const auto stored = Pending<Stored>::Start(
            [file, bytes = std::move(received)]() mutable { return Store(file, std::move(bytes)); });
        co_await stored;
        // From here on, a failure to store is treated like a failure to load.
        if (!stored.Result().isGood) requestError = stored.Result().error;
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

/// In KB/s, rounded down to the first digit.
static int SpeedOf(std::int64_t size, std::int64_t milliseconds) {
    // At least 1 ms, so that a very quick download does not divide by zero.
    const float seconds = static_cast<float>(std::max<std::int64_t>(milliseconds, 1)) * 0.001f;
    const int speed = static_cast<int>(static_cast<float>(size / 1024) / seconds);
    // `unit` becomes the power of ten of the first digit. For 5000000 bytes in 1500 ms, 4882 KB /
    // 1.5 s gives 3254, `unit` ends at 1000, and the result is 3000.
    int unit = 1;
    while (speed / unit >= 10) unit *= 10;
    return speed / unit * unit;
}

void ResUpdateMgr::ReportDownload(const UpdateFileInfo& file) const {
    // The stopwatch has run since `DownloadFile` began, so the time includes checking, unpacking
    // and writing.
    const std::int64_t milliseconds = stopwatch.Milliseconds();
    const std::string speed = std::to_string(SpeedOf(file.fileSize, milliseconds));
    Debug::LogFormat("{0}--{1}---{2}", file.filePath, file.fileSize, milliseconds);
    Debug::LogFormat("{0}的下载速度为{1}KB/s", file.filePath, speed);
    ThreadUtil::QueueActionToMainThread([path = file.filePath, speed] { TDGAModel::DownLoadEvent(path, speed); });
    Debug::LogFormat("更新文件成功: {0}", file.filePath);
}

// --- dialogs

void ResUpdateMgr::ShowFailure(const std::string& content) {
    Later([content](ResUpdateMgr&) {
        TDGAModel::UserErrorEvent(SelfEvent::GAME_CLICENT_RUN_EX, content);
        if (auto* dialog = UIMgr::ShowUI<InformUI>("InformUI")) {
            // Closing the message starts a new pass from the version file on, not from the file
            // that failed.
            dialog->SetDetail("ResUpdateMgr", content, &CheckToUpdate);
        }
    });
}

void ResUpdateMgr::ShowDownloadConfirmDialog() {
    std::int64_t size = 0;
    // Uses the same upper limit as `DownloadFile`, so the player is not shown more than could be
    // loaded.
    for (const UpdateFileInfo& file : willDownloadFileList) size += std::min(file.fileSize, kLargestFile);
    if (UIMgr::IsOpen("AutoReconnectUI")) UIMgr::HideUI("AutoReconnectUI");
    Tell(Format(L10NMgr::GetText(kDownloadSize), FileUtilAddon::GetFileSizeString(size)) + "\n" +
             Format(L10NMgr::GetText(kNetworkKind), NetworkText()),
         L10NMgr::GetText(kDownload), [number = passNumber](bool yes) {
             // The dialog can stay open after its pass has ended; an answer to it must not start
             // downloads for a newer one.
             if (Instance && Instance->passNumber == number) Instance->ConfirmCallback(yes);
         });
}

void ResUpdateMgr::ConfirmCallback(bool yes) {
    if (!yes) return Device::Quit();
    ResMgr::noLocalHotAssets = false;
    try {
        // Must come before the downloads. If they are interrupted, the next pass finds the
        // finished files in the local list, and their hashes match. With the old list, new files
        // would count as missing and be loaded again.
        WriteFile(LocalPath(kVersionFile), serverVersionTextCache);
    } catch (const FileError& error) {
        return ShowFailure(error.what());
    }
    if (!UIMgr::IsOpen("LoginUI")) UIMgr::ShowUI("LoginUI");
    LoginUIModel::ChangeLoadingSliderTextType(LoadingSliderTextType::DownloadingHotPatch);
    pass = StartTask(*this, DownloadFiles());
}

void ResUpdateMgr::ShowRestartDialog() {
    const bool isChinese = ZorvGameCallNative::GetCountryShortName() == "CN";
    Tell(isChinese ? "资源更新完成，需重启游戏，点击[确定]将退出游戏"
                   : "Resource updated. Please restart the game to load again. Tap OK to exit the game.",
         L10NMgr::GetText(kSure), [](bool yes) {
             if (yes) Device::Quit();
         });
}

void ResUpdateMgr::ShowContactDialog(const std::string& content) {
    auto* dialog = UIMgr::ShowUI<ConfirmUI>("ConfirmUI");
    if (!dialog) return;
    dialog->SetContentText(content);
    dialog->SetYesButtonText("联系客服");
    dialog->SetNoButtonText("退出游戏");
    dialog->SetCallback([](bool yes) {
        // Neither answer resumes the update: one quits, the other opens the mail window.
        if (!yes) return Device::Quit();
        UIMgr::ShowUI("SendMailUI");
    });
}

// --- deleting

bool ResUpdateMgr::DeleteAllLocalDownloadedPatchAssets() {
    const std::string folder = FileUtilAddon::GetPersistentDataUrl("AssetPack");
    try {
        // A folder that does not exist is no error, so this also succeeds if nothing was ever
        // downloaded.
        std::filesystem::remove_all(folder);
    } catch (const std::exception& error) {
        ShowContactDialog("清除热更资源异常:" + folder + ", Exception:" + error.what());
        return false;
    }
    ResMgr::noLocalHotAssets = true;
    Debug::Log("清除热更资源成功");
    return true;
}

bool ResUpdateMgr::DeleteSpecificDownloadedPatchAssets(const UpdateFileInfo& file) {
    try {
        // False just means that the file was already gone, which is as good as deleted. An
        // exception is what counts as failure.
        if (std::filesystem::remove(LocalPath(file.filePath))) Debug::Log("删除热更资源成功:" + file.filePath);
        return true;
    } catch (const std::exception& error) {
        ShowContactDialog("删除热更资源异常:" + file.filePath + ", Exception:" + error.what());
        return false;
    }
}
