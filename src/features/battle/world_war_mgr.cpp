/*
 * Switches the camera, the windows and the backdrop between the home map and a battle.
 * `EnterBattleView` saves the camera and hides the main screen, and `Recovery` puts both back. The
 * static `mainUICtrl` doubles as the flag for the battle view, so the moment when it is set or
 * cleared matters to both.
 */
#include "features/battle/world_war_mgr.h"

#include "assets/sound/sound_mgr.h"
#include "engine/base/text.h"
#include "engine/device/device.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/rectangle.h"
#include "features/battle/league_boss_war_mgr.h"
#include "features/battle/league_war_model.h"
#include "map/camera/camera_gesture_mgr.h"
#include "storage/player_profile.h"
#include "ui/windows/ui_base.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<WorldWarMgr>;

constinit Ref<WorldWarMgr> WorldWarMgr::instance;
constinit Ref<UIBase> WorldWarMgr::mainUICtrl;

namespace {
constexpr float kBattleZoom = 5.515f;
constexpr Vec3 kBattleCamera{3.5f, 11.6f, -10};

// Leading blanks and letter case are ignored, so " iPad13,4" counts as a tablet. A model that is
// blank or empty does not.
bool IsTablet() {
    std::string model = Device::Get().model;
    model.erase(0, model.find_first_not_of(" \t\r\n"));
    return LowerCase(model).starts_with("ipad");
}
}  // namespace

void WorldWarMgr::Created() {
    instance = this;
    Init();
}

void WorldWarMgr::Init() {
    ShowBackdrop(false);
    bossUIBGDown->SetAnchoredY(IsTablet() ? 139 : 75);
}

void WorldWarMgr::ShowBackdrop(bool show) {
    // Stop a fade that is still running, or it would go on changing the alpha set below.
    KillTweens(*bossUIBG);
    bossUIBG->SetAlpha(show ? 1 : 0);
    bossUIBG->SetBlocksTouches(show);
    bossUIBG->Object().SetActive(show);
    bossUIBGDown->Object().SetActive(show);
}

// Scales the backdrop with the camera's view: at twice `kBattleZoom` the scale is 2. Call it after
// each camera change, because it reads the current size and position.
void WorldWarMgr::CoverCameraView() {
    const CameraGestureMgr& camera = *CameraGestureMgr::Instance();
    const float scale = camera.OrthographicSize() / kBattleZoom;
    Object().SetPosition(camera.CameraPosition() + Vec3(0, 0, 10));
    Object().SetLocalScale({scale, scale, 1});
}

void WorldWarMgr::EnterBattleView(std::string_view from, std::string_view to) {
    CameraGestureMgr& camera = *CameraGestureMgr::Instance();
    // Save the camera for `Recovery`, unless it already shows the battle.
    if (!IsBattleViewOn()) {
        enterScale = camera.OrthographicSize();
        enterPostion = camera.CameraPosition();
        PlayerProfile::SaveCameraProperty();  // not saved again until the battle ends
    }
    // Set this before `ShowBackdrop` stops a fade left by `Recovery`. The fade's callback then
    // sees that the battle view is on, and leaves the backdrop alone.
    mainUICtrl = UIMgr::GetUI("MainUI");
    hideUIString = from;
    battleUIString = to;
    UIMgr::HideUI(from);
    camera.SetOrthographicSize(kBattleZoom);
    camera.SetCameraPosition(kBattleCamera);
    ShowBackdrop(true);
    if (mainUICtrl) mainUICtrl->Object().SetActive(false);  // don't use `HideUI`, which would clear the home map
    CoverCameraView();
    UIMgr::ShowUI(to);
}

void WorldWarMgr::Recovery() {
    if (!IsBattleViewOn()) return;
    CameraGestureMgr& camera = *CameraGestureMgr::Instance();
    camera.SetOrthographicSize(enterScale);
    camera.SetCameraPosition(enterPostion);
    LeagueBossWarMgr::ReleaseFallen();
    if (UIMgr::IsOpen(battleUIString)) UIMgr::HideUI(battleUIString);
    // The camera is back at the home map by now, so the backdrop covers that view while it fades
    // out.
    CoverCameraView();
    // Use `OnKill`, so that the backdrop disappears even if the fade is interrupted.
    TweenAlpha(*bossUIBG, 0, 1).OnKill([self = Ref(this)] {
        if (self && !IsBattleViewOn()) self->ShowBackdrop(false);
    });
    // Clearing the reference ends the battle view, which allows the fade's callback to hide the
    // backdrop.
    std::exchange(mainUICtrl, nullptr)->Object().SetActive(true);
    SoundMgr::PlayLoginAndBaseCampBGM();
    UIMgr::ShowUI(hideUIString);
}

void WorldWarMgr::AbnormalDisconnectionInit() {
    ShowBackdrop(false);
    // The backdrop goes away even when there is no league war to stop.
    if (auto* war = LeagueWarModel::Instance()) war->AbnormalDisconnectionInit(true);
}
