#include "lifecycle/scene_mgr.h"

#include <set>
#include <string>

#include "account/analytics/solar_engine_sdk_mgr.h"
#include "account/platform/zorv_game_call_native.h"
#include "core/resources/pack_store.h"
#include "core/resources/res_mgr.h"
#include "core/resources/table_data_event_mgr.h"
#include "core/resources/version_info.h"
#include "core/text/l10n_mgr.h"
#include "core/text/word_for_word.h"
#include "engine/base/debug.h"
#include "engine/base/log.h"
#include "engine/base/worker.h"
#include "engine/device/preferences.h"
#include "engine/scene/register.h"
#include "engine/scene/scene.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "lifecycle/game_mgr.h"
#include "storage/player_profile.h"

template class RegisterClass<SceneMgr>;

constinit Ref<SceneMgr> SceneMgr::instance;

namespace {

/// Shares of the loading bar for checking the files and for copying them.
constexpr float LOADING_SLIDER_PART1 = 0.3f, LOADING_SLIDER_PART2 = 0.7f;
constexpr int kTidying = 20000035, kUpdating = 20000036, kRepairing = 20000037, kFirstStart = 20000038;
constexpr int kTracking = 32400001, kContinue = 32400002;

/// Returns the file names of all shipped packs, of their index, and of their manifest, which has the same name as the
/// folder of the packs.
std::set<std::string> ShippedFiles() {
    std::set<std::string> names{std::string(ResMgr::ASSET_PACK_FOLDER), std::string(PackStore::PACK_INDEX)};
    for (const auto& [key, info] : ResMgr::ReadPackIndex(ResMgr::ShippedPackIndex())) names.insert(info.assetPackName);
    return names;
}

/// True if the device already has the file and its archive (if there is one), both undamaged.
bool IsThere(const VersionInfo& list, const std::string& name) {
    const UpdateFileInfo *file = list.Find(name), *travelling = list.Find(PackStore::TravelName(name));
    return file && travelling && PackStore::Has(*file) && (travelling == file || PackStore::Has(*travelling));
}

bool Put(const VersionInfo& list, const std::string& name, const PackageFile& read) {
    const UpdateFileInfo* file = list.Find(PackStore::TravelName(name));
    return file && read.error.empty() && Guarded([&] { PackStore::Put(list, *file, read.bytes); });
}

}  // namespace

void SceneMgr::FirstStep() {
    instance = this;
    SetLoadingSliderValue(0);
    errorObj->SetActive(false);
    versionTimestampText->SetText(GameMgr::IdentificationText(Preferences::GetInt("CachedUID")));
    attScreen->SetActive(false);
    attContinueButton->clicked.Add(this, &SceneMgr::OnATTContinueButtonClick);
    TableDataEventMgr::BindAllEvent();
    EnsureVeryInitAssetPack();
}

/// Prepares the asset packs and the texts. Installs a downloaded update first.
void SceneMgr::EnsureVeryInitAssetPack() {
    Guarded(&PackStore::TakeOver);
    arePacksWhole = PackStore::AreRequiredFilesWhole();
    ResMgr::noLocalHotAssets = !arePacksWhole || !PackStore::BeginStart();
    ResMgr::Init();
    L10NMgr::Init();
    loadingText->SetText(L10NMgr::GetText(kTidying));
    attDescText->SetText(L10NMgr::GetText(kTracking));
    attContinueButtonText->SetText(L10NMgr::GetText(kContinue));
    CheckATT();
}

void SceneMgr::CheckATT() {
    using enum ATTrackingManagerAuthorizationStatus;
    if (ZorvGameCallNative::GetIOSTrackingAuthorizeResult() != NotDetermined) return ContinueAfterATT();
    attScreen->SetActive(true);
}

void SceneMgr::OnATTContinueButtonClick() {
    attScreen->SetActive(false);
    ZorvGameCallNative::RequestIOSTrackingAuthorize();
}

void SceneMgr::ContinueAfterATT() {
    if (instance) StartTask(*instance, instance->PreWarmLocalRes());
}

/// Copies the shipped packs if those on the device are damaged or belong to another version of the application. Then
/// opens the main scene, unless copying has failed.
Task SceneMgr::PreWarmLocalRes() {
    co_await WaitSeconds(0.5f);
    Debug::Log("PreWarmLocalRes");
    SetLoadingSliderValue(LOADING_SLIDER_PART1);
    Debug::Log(arePacksWhole ? "初始化资源校验通过" : "初始化资源校验未通过");
    const bool isSameVersion = PlayerProfile::LoadVersionCache() == ZorvGameCallNative::GetAppVersionNumber();
    if (arePacksWhole && isSameVersion) {
        Debug::Log("版本号没变，进入主场景");
        EnterMainScene();
    } else if (ResMgr::ShippedPackIndex().empty()) {
        Debug::Log("安装包内没有资源包");
        EnterMainScene();
    } else if (!isSameVersion) {
        Debug::Log("版本号改变，重新释放安装包内资源");
        loadingText->SetText(L10NMgr::GetText(kUpdating));
        co_await CopyAssetPacksFromInstallPackage();
    } else {
        co_await RepairPacks();
    }
}

Task SceneMgr::RepairPacks() {
    const int launches = PlayerProfile::LoadGameLaunchCount();
    if (launches == 0) Debug::Log("首次进入游戏，初始化所有资资源");
    loadingText->SetText(L10NMgr::GetText(launches == 0 ? kFirstStart : kRepairing));
    co_await CopyAssetPacksFromInstallPackage();
    PlayerProfile::SaveGameLaunchCount(launches + 1);
}

/// Replaces all packs on the device by the shipped ones, then opens the main scene. If a file cannot be copied, shows
/// an error instead.
Task SceneMgr::CopyAssetPacksFromInstallPackage() {
    const auto text = PackStore::ReadShipped(PackStore::VERSION_FILE);
    co_await text;
    const VersionInfo list = ReadVersionInfo(text.Result().bytes).value_or(VersionInfo());
    const std::set<std::string> names = ShippedFiles();
    Debug::LogFormat("共有{0}个资源需要复制", names.size());
    std::string failed;
    float done = 0;
    for (const std::string& name : names) {
        SetLoadingSliderValue(LOADING_SLIDER_PART1 + ++done * LOADING_SLIDER_PART2 / static_cast<float>(names.size()));
        co_await NextFrame();
        if (IsThere(list, name)) continue;
        const auto read = PackStore::ReadShipped(name);
        co_await read;
        if (Put(list, name, read.Result())) {
            Debug::Log("复制成功：" + name);
        } else {
            failed = name;
        }
    }
    if (failed.empty()) {
        const auto sealed = Pending<bool>::Start([list = text.Result().bytes] {
            PackStore::Seal(list);
            return true;
        });
        co_await sealed;
        if (!sealed.Result() || !Guarded(&PackStore::TakeOver)) failed = PackStore::VERSION_FILE;
    }
    if (!failed.empty()) {
        errorText->SetText(Format(InGameLanguage("复制失败：{0}"), failed));
        errorObj->SetActive(true);
        co_return;
    }
    PackStore::Claim();
    ResMgr::noLocalHotAssets = !PackStore::BeginStart();
    ResMgr::ReInit();
    L10NMgr::ReInit();
    EnterMainScene();
}

void SceneMgr::EnterMainScene() {
    SetLoadingSliderValue(1);
    Scene::Load("Main");
    SolarEngineSDKMgr::PreInitSdk();
}

void SceneMgr::SetLoadingSliderValue(float progress) {
    loadingSlider->SetValue(progress);
}
