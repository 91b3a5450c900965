/*
 * Boots the game in a chain of tasks that leads to the main scene. `FirstStep` sets up the screen
 * and starts the first task, which fetches the manifest and the texts and then asks about tracking
 * if no answer is known. After that, `PreWarmLocalRes` compares the files on the device with their
 * list and chooses: enter at once, copy everything that was shipped, or repair the required packs.
 * Both ways of copying run through `CopyAssets`, which enters the main scene only if no file
 * failed.
 */
#include "core/app/scene_mgr.h"

#include <algorithm>
#include <filesystem>

#include "account/platform/zorv_game_call_native.h"
#include "assets/update/res_update_mgr.h"
#include "config/table_data_event_mgr.h"
#include "core/app/game_mgr.h"
#include "core/basics/hash_util.h"
#include "core/log/debug.h"
#include "core/resources/file_util_addon.h"
#include "core/resources/res_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/assets/install_package.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/zip.h"
#include "engine/device/preferences.h"
#include "engine/scene/register.h"
#include "engine/scene/scene.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "features/main/solar_engine_sdk_mgr.h"
#include "storage/player_profile.h"

template class RegisterClass<SceneMgr>;

constinit Ref<SceneMgr> SceneMgr::instance;

namespace {

/// Shares of the loading bar: to look at the files, and to copy them.
constexpr float LOADING_SLIDER_PART1 = 0.3f, LOADING_SLIDER_PART2 = 0.7f;
// The manifest bears the name of the pack folder itself, so its path in the package repeats that
// name: folder/folder.
constexpr std::string_view kManifest = ResMgr::ASSET_PACK_FOLDER, kTexts = "textdataset",
                           kVersionFile = "versionInfo.txt", kPackIndex = "assetPackIni.txt";

constexpr int kTidying = 20000035, kUpdating = 20000036, kRepairing = 20000037, kFirstStart = 20000038;
constexpr int kTracking = 32400001, kContinue = 32400002;

// Tells only that something of this name is there, not that it is whole. `VerifyLocalInitRes`
// compares the hashes.
bool Exists(std::string_view pack) {
    return std::filesystem::exists(ResMgr::GetAssetPackFullName(pack));
}

/// Most packs travel as archives.
bool IsPlain(std::string_view name) {
    // Searches for a part of the name, so a longer name or a path that contains one of the three
    // counts as plain too.
    return name.find(kManifest) != name.npos || name.find(kVersionFile) != name.npos ||
           name.find(kPackIndex) != name.npos;
}

// "textdataset" becomes "textdataset.zip" in the pack folder, while "versionInfo.txt" keeps its
// name.
std::string PackagePath(std::string_view name) {
    return std::string(ResMgr::ASSET_PACK_FOLDER) + "/" + std::string(name) + (IsPlain(name) ? "" : ".zip");
}

Pending<PackageFile> ReadFromPackage(std::string_view name) {
    return ReadPackageFile(FileUtilAddon::GetPlatformName() + "/" + PackagePath(name));
}

/// Puts a file of the install package into the pack folder, unpacked.
void Store(const std::string& name, const std::string& bytes) {
    const std::string path = ResMgr::GetAssetPackFullName(name);
    if (IsPlain(name)) return WriteFile(path, bytes);
    WriteFile(path + ".zip", bytes);  // stays, because updates compare it
    // The old pack goes before the new one is unpacked, so it cannot remain in place if unpacking
    // throws.
    std::filesystem::remove(path);
    ZipReader(path + ".zip").ExtractAll(ResMgr::GetAssetPackFullName(""));
    Debug::Log("复制成功：" + name);
}

bool IsLocalInitRequiredAssets(std::string_view name) {
    const auto& required = ResMgr::LOCAL_ASSET_PACK_NAMES;
    return std::find(required.begin(), required.end(), name) != required.end();
}

// Returns nothing both when reading throws and when the parser finds no valid content. The preset
// text in `fault` is logged in the second case, where there is no exception to quote.
std::optional<VersionInfo> ReadVersionFile() {
    std::string fault = "格式错误";
    try {
        auto info = ResUpdateMgr::ParseVersionInfoByContent(ReadFile(ResMgr::GetAssetPackFullName(kVersionFile)));
        if (info) return info;
    } catch (const std::exception& error) {
        fault = error.what();
    }
    Debug::LogFormat("解析versionInfo.txt出错：{0}", fault);
    return std::nullopt;
}

/// Whether the packs that were shipped, if any were, lie in the pack folder.
bool HasShippedPacks() {
    return Exists(kVersionFile) || ResMgr::ShippedPackIndex().empty();
}

}  // namespace

/// One file on its way.
struct SceneMgr::Copying {
    std::string name;
    // Stays empty as long as nothing has failed. Holds the fault of reading from the package or,
    // after that, of storing.
    std::string error;
};

void SceneMgr::FirstStep() {
    instance = this;
    SetLoadingSliderValue(0);
    errorObj->SetActive(false);
    versionTimestampText->SetText(GameMgr::IdentificationText(Preferences::GetInt("CachedUID")));
    attScreen->SetActive(false);
    attContinueButton->clicked.Add(this, &SceneMgr::OnATTContinueButtonClick);
    TableDataEventMgr::BindAllEvent();
    StartTask(*this, EnsureVeryInitAssetPack());
}

/// The texts and the list of packs come first, so that the player can be told what happens.
Task SceneMgr::EnsureVeryInitAssetPack() {
    for (const std::string_view name : {kManifest, kTexts}) {
        if (!Exists(name)) {
            const auto file = ReadFromPackage(name);
            co_await file;
            // Without them the game has its built-in resources.
            if (file.Result().error.empty()) {
                Guarded([&] {
                    Store(std::string(name), file.Result().bytes);
                    // Only the texts leave an archive behind. The manifest is plain, and removing
                    // a file that does not exist is no error.
                    std::filesystem::remove(ResMgr::GetAssetPackFullName(name) + ".zip");
                });
            }
        }
        // Runs between the two files, whether or not the manifest had to be copied, and so before
        // `L10NMgr::Init`.
        if (name == kManifest) ResMgr::Init();
    }
    L10NMgr::Init();
    loadingText->SetText(L10NMgr::GetText(kTidying));
    attDescText->SetText(L10NMgr::GetText(kTracking));
    attContinueButtonText->SetText(L10NMgr::GetText(kContinue));
    CheckATT();
}

void SceneMgr::CheckATT() {
    using enum ATTrackingManagerAuthorizationStatus;
    // Any earlier answer, yes or no, lets the boot go on without the screen.
    if (ZorvGameCallNative::GetIOSTrackingAuthorizeResult() != NotDetermined) return ContinueAfterATT();
    attScreen->SetActive(true);
}

void SceneMgr::OnATTContinueButtonClick() {
    attScreen->SetActive(false);
    // The boot pauses here until `ContinueAfterATT` is called.
    ZorvGameCallNative::RequestIOSTrackingAuthorize();
}

void SceneMgr::ContinueAfterATT() {
    // Static, so it finds the scene through `instance` and does nothing if there is none.
    if (instance) StartTask(*instance, instance->PreWarmLocalRes());
}

Task SceneMgr::PreWarmLocalRes() {
    co_await WaitSeconds(0.5f);
    Debug::Log("PreWarmLocalRes");
    if (VerifyLocalInitRes()) {
        co_await NextFrame();
        Debug::Log("初始化资源校验通过");
        // The version alone is not enough: a device without versionInfo.txt passes the check above
        // as well. If packs were shipped, `HasShippedPacks` is then false and they are copied.
        if (PlayerProfile::LoadVersionCache() == ZorvGameCallNative::GetAppVersionNumber() && HasShippedPacks()) {
            Debug::Log("版本号没变，进入主场景");
            EnterMainScene();
            co_return;
        }
        Debug::Log("版本号改变，重新释放安装包内资源");
        loadingText->SetText(L10NMgr::GetText(kUpdating));
        co_await CopyAssetPacksFromInstallPackage();
        co_return;
    }
    Debug::Log("初始化资源校验未通过");
    const int launches = PlayerProfile::LoadGameLaunchCount();
    if (launches == 0) {
        Debug::Log("首次进入游戏，初始化所有资资源");
        loadingText->SetText(L10NMgr::GetText(kFirstStart));
        co_await CopyAssetPacksFromInstallPackage();
    } else {
        Debug::Log("非首次进入游戏，初始化必需资资源");
        loadingText->SetText(L10NMgr::GetText(kRepairing));
        co_await FixLocalInitRequiredAssets();
    }
    // The branches above return early, so the count rises only after a failed check. At 0 such a
    // failure copies everything, from 1 on it repairs only the required packs.
    PlayerProfile::SaveGameLaunchCount(launches + 1);
}

/// True when the files that the game cannot do without are as their list says. A device without a list has nothing to
/// repair yet.
bool SceneMgr::VerifyLocalInitRes() {
    Debug::Log("校验本地初始化的必需资源");
    if (!Exists(kVersionFile)) {
        ResMgr::noLocalHotAssets = true;
        return true;
    }
    const auto info = ReadVersionFile();
    if (!info) return false;
    try {
        float looked = 0;
        for (const auto& [path, file] : info->files) {
            const std::string name = std::filesystem::path(path).filename();
            if (!IsLocalInitRequiredAssets(name)) continue;
            // A missing file yields an empty hash, which differs from a listed one and so leads to
            // the repair.
            const std::string hash = HashUtil::ComputeMD5(ResMgr::GetAssetPackFullName(path));
            // Fills the first 0.3 of the bar. With four required packs, the second one sets it to
            // 2 * 0.3 / 4 = 0.15.
            SetLoadingSliderValue(++looked * LOADING_SLIDER_PART1 / ResMgr::LOCAL_ASSET_PACK_NAMES.size());
            if (hash == file.fileHash) continue;
            Debug::LogFormat("必需资源：{0}损坏，将自动修复", name);
            return false;
        }
    } catch (const std::exception& error) {
        Debug::LogFormat("对比必需资源MD5过程中出现异常：{0}", error.what());
        return false;
    }
    return true;
}

Task SceneMgr::CopyAssetPacksFromInstallPackage() {
    Debug::Log("检查安装包内的资源");
    std::vector<std::string> names;
    for (const auto& [key, info] : ResMgr::ReadPackIndex(ResMgr::ShippedPackIndex())) {
        names.push_back(info.assetPackName);
    }
    // Must be tested before the three fixed names are added, since the list is never empty
    // afterwards.
    if (names.empty()) {
        Debug::Log("安装包内没有资源包");
        ResMgr::noLocalHotAssets = true;
        EnterMainScene();
        co_return;
    }
    // These come after the packs. If a first copy is interrupted, versionInfo.txt is still
    // missing, and the next start copies again.
    for (const std::string_view name : {kManifest, kVersionFile, kPackIndex}) names.emplace_back(name);
    Debug::LogFormat("共有{0}个资源需要复制", names.size());
    co_await CopyAssets(
        std::move(names), [](const Copying& file) { return "复制失败：" + file.name; }, false);
}

Task SceneMgr::FixLocalInitRequiredAssets() {
    Debug::Log("FixLocalInitRequiredAssets");
    const auto& required = ResMgr::LOCAL_ASSET_PACK_NAMES;
    co_await CopyAssets(
        {required.begin(), required.end()},
        [](const Copying& file) {
            return Format("初始化本地资源：{0} 出错\n{1}",
                          FileUtilAddon::GetPlatformInstallAssetUrl(PackagePath(file.name)), file.error);
        },
        true);
}

/// Copies what it can, and then enters the game unless something was missing.
Task SceneMgr::CopyAssets(std::vector<std::string> names, std::string (*describeFailure)(const Copying&),
                          bool isRepair) {
    bool isSucceed = true;
    for (std::size_t i = 0; i < names.size(); ++i) {
        const float share = static_cast<float>(i + 1) / static_cast<float>(names.size());
        // Counts the file that is about to be read. With seven files the first sets 0.3 + 1/7 *
        // 0.7 = 0.4, and the last sets 1.
        SetLoadingSliderValue(LOADING_SLIDER_PART1 + share * LOADING_SLIDER_PART2);
        const auto read = ReadFromPackage(names[i]);
        co_await read;
        Copying file{names[i], read.Result().error};
        try {
            // A fault while storing is caught here, so that one bad file does not keep the others
            // from being copied.
            if (file.error.empty()) Store(file.name, read.Result().bytes);
        } catch (const std::exception& error) {
            file.error = error.what();
        }
        if (file.error.empty() && isRepair && !IsPlain(file.name)) Debug::Log("预热资源：" + file.name);
        if (file.error.empty()) continue;
        isSucceed = false;
        // Each failure replaces the text of the one before, so the player sees the last.
        errorText->SetText(describeFailure(file));
        errorObj->SetActive(true);
    }
    // After a failure the boot scene stays open with the error on display.
    if (!isSucceed) co_return;
    // Both managers were set up before the copying and must read the new files. The order is the
    // same as in `EnsureVeryInitAssetPack`.
    ResMgr::ReInit();
    L10NMgr::ReInit();
    EnterMainScene();
}

void SceneMgr::EnterMainScene() {
    // Ways that skip the copying arrive with the bar at 0.3 or less.
    SetLoadingSliderValue(1);
    Scene::Load("Main");
    SolarEngineSDKMgr::PreInitSdk();
}

void SceneMgr::SetLoadingSliderValue(float progress) {
    loadingSlider->SetValue(progress);
}
