/*
 * Switches parts of the game off and on for recording. Created puts the toggles in their starting
 * positions and then connects each to its effect. Stripping and restoring the map share one
 * method, which returns to the camera background remembered at creation.
 */
#include "tools/debug_panel/movie_record.h"

#include "core/app/global_variable.h"
#include "core/text/color_util.h"
#include "engine/base/parts.h"
#include "engine/draw/camera.h"
#include "engine/scene/register.h"
#include "engine/ui/text_input.h"
#include "engine/ui/toggle.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/merge/merge_mgr.h"
#include "map/tilemap/tile_map.h"
#include "map/weather/sky_effect.h"
#include "tools/debug_panel/debug_ui.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/pools/scene_object_pool.h"
#include "ui/windows/common_object_mgr.h"

template class RegisterClass<MovieRecord>;

namespace {
void PaintBackground(const std::string& color) {
    CameraGestureMgr::Instance()->gameCamera->SetBackground(ColorExtend::ParseHexString(color));
}

/// True for the pools of board objects. Each is named after its object's id, which has five digits.
bool HoldsBoardObjects(const SceneObject& pool) {
    // "10023" passes. "Trees" has the right length but is no number, and "Lightcolumn-1" has 13
    // characters.
    return pool.Name().size() == 5 && ReadNumber<int>(pool.Name());
}

void ShowLightColumns(bool areShown) {
    const std::string effect = "Lightcolumn-1";
    if (const auto pool = VFXMgr::vfxPoolDict().find(effect); pool != VFXMgr::vfxPoolDict().end()) {
        pool->second->Parent()->SetActive(areShown);
    }
    // Written even if the effect has no pool yet, when there is nothing to switch above.
    VFXMgr::vfxVisibleDict()[effect] = areShown;
}
}  // namespace

void MovieRecord::Created() {
    usualBackground = CameraGestureMgr::Instance()->gameCamera->Background();
    // The handlers are attached further down, so setting these starting values does not run them.
    basicEffectToggle->SetChecked(false);
    uiToggle->SetChecked(true);
    lightVolumeToggle->SetChecked(true);
    mSReplaceButtonToggle->SetChecked(false);
    basicEffectToggle->changed.Add(this, &MovieRecord::StripMap);
    uiToggle->changed.Add([](bool isOn) { CommonObjectMgr::UIRoot()->SetActive(isOn); });
    lightVolumeToggle->changed.Add(ShowLightColumns);
    mSReplaceButtonToggle->changed.Add([](bool isOn) { DebugUI::MSReplace = isOn; });
    colorInput->ended.Add(PaintBackground);
}

void MovieRecord::StripMap(bool isStripped) {
    const GameState state = GlobalVariable::GetGameState();
    if (state == GameState::MountainsSeas) return;
    const bool isShown = !isStripped;
    for (const auto& layer : {MapMgr::wallMap, MapMgr::vegetationMap, MapMgr::purificationMap, MapMgr::sealLockMap}) {
        layer->Object().SetActive(isShown);
    }
    const MapMgr& board = *MapMgr::Instance();
    board.evolutionaryEntrance->Parent()->SetActive(isShown);
    VFXMgr::Root()->SetActive(isShown);
    // Touches only the group of the current scene, so that restoring the map does not show the
    // other scene's objects.
    if (state == GameState::MainSceneMode) board.notAnniversaryObjects->SetActive(isShown);
    if (state == GameState::AnniversaryScene) board.anniversaryObjects->SetActive(isShown);
    for (SceneObject* pool : CommonObjectMgr::PoolParent()->Children()) {
        // Skipping the pools of board objects is what leaves those objects visible on the stripped
        // map.
        if (!HoldsBoardObjects(*pool)) pool->SetActive(isShown);
    }
    MergeMgr::GenerateSpecialDisabled = isStripped;

    // Hide the sky as well, or it would cover the background colour.
    SkyEffect::Instance()->Object().SetActive(isShown);
    // Reads the colour as it stands in the field now. Later edits reach the camera through the
    // field's own event.
    if (isStripped) return PaintBackground(colorInput->Text());
    CameraGestureMgr::Instance()->gameCamera->SetBackground(usualBackground);
}
