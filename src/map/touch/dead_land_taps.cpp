/*
 * Responds to taps on cells that are unlocked but dead. `ClickUnlockButNotCuredObject` shows
 * either the purification progress or a tip, which is created at first need and shared by all
 * instances. The island uses a pair of calls instead: the press stores the cell in `downGrid`, and
 * the lift leads the player to a ruin if it ends on the same cell.
 */
#include "map/touch/dead_land_taps.h"

#include "config/rows/map_rows.h"
#include "core/resources/res_mgr.h"
#include "map/board/map_grid.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/creatures/purify_progressbar.h"
#include "map/land/terrain_editor_model.h"
#include "map/objects/map_object.h"
#include "map/objects/widgets/completely_dead_tip.h"
#include "map/touch/ms_guide_arrow_tip.h"
#include "ui/notices/toast.h"
#include "ui/pools/pool_mgr.h"
#include "ui/windows/common_object_mgr.h"

constinit Ref<CompletelyDeadTip> DeadLandTaps::superDeadLandTip;
constinit bool DeadLandTaps::isEditorModel = false;

namespace {
constexpr int kClearRuins = 33300014;
constexpr Vec3 kAbove{0, 2, 0};
}  // namespace

void DeadLandTaps::ClickUnlockButNotCuredObject(Vec3 position) {
    const MapGrid* cell = MapMgr::GetMapGridData(position);
    if (!cell || cell->Status() != MapGridState::UnlockButDead || !cell->deadLandData) return;
    if (!cell->deadLandData->ignorePure) {
        const int cured = cell->CurPurificationValue();
        return PurifyProgressbar::Show(*cell, cured, cured, cell->deadLandData->pureNeed1);
    }
    LoadSuperDeadLandTip();
    // The tip is still null if its layout could not be loaded.
    if (!superDeadLandTip) return;
    superDeadLandTip->Object().SetActive(true);
    superDeadLandTip->Object().SetPosition(MapMgr::GetWorldPosByPoint(cell->point) + kAbove);
    superDeadLandTip->ShowTip();
}

void DeadLandTaps::LoadSuperDeadLandTip() {
    if (superDeadLandTip) return;
    const auto layout = ResMgr::Load<Template>("CompletelyDeadTip");
    if (!layout) return;
    superDeadLandTip = layout->Create(CommonObjectMgr::MapObjectTipParent()).Get<CompletelyDeadTip>();
    superDeadLandTip->Object().SetActive(false);
    SuperDeadLandInit();
}

void DeadLandTaps::SuperDeadLandInit() {
    // Must be set before the call below, which reads it: in the map editor the tip is not hidden.
    isEditorModel = TerrainEditorModel::IsRunMapEditor();
    HideSuperDeadLandDes();
}

void DeadLandTaps::HideSuperDeadLandDes() {
    if (superDeadLandTip && !isEditorModel) superDeadLandTip->HideTip();
}

void DeadLandTaps::ClickMSUnlockButNotCuredObjectDown(Vec3 position) {
    // Shared ownership keeps the cell alive until the finger lifts. A press outside the board
    // leaves `downGrid` as it was.
    if (MapGrid* cell = MapMgr::GetMapGridData(position)) downGrid = cell->shared_from_this();
}

void DeadLandTaps::ClickMSUnlockButNotCuredObjectUp(Vec3 position) {
    // Each lift clears the stored cell, so a lift without a new press does nothing. A press on (3,
    // 4) that ends on (3, 5) is ignored as well.
    const auto pressed = std::exchange(downGrid, nullptr);
    if (!pressed || pressed.get() != MapMgr::GetMapGridData(position)) return;
    if (pressed->Status() != MapGridState::UnlockButDead) return;
    // Without a ruin there is no camera move and no arrow, but the message still appears.
    if (const MapObject* ruin = MapKind::Current().FindRuin(*pressed)) {
        CameraGestureMgr::Instance()->MoveCamera(ruin->Object().Position(), 1, nullptr, Ease::OutQuad);
        MSGuideArrow().Init(ruin->Object());
        MSGuideArrow().Object().SetLocalPosition(kAbove);
    }
    ShowToast(kClearRuins);
}

MSGuideArrowTip& DeadLandTaps::MSGuideArrow() {
    if (!mSGuideArrow) mSGuideArrow = &PoolMgr_MSGuideArrowTip::GetMSGuideArrowTip()->Object();
    return *mSGuideArrow->Get<MSGuideArrowTip>();
}

void DeadLandTaps::PutAwayMSGuideArrow() {
    // The check is needed because `MSGuideArrow` would otherwise take a new arrow from the pool
    // just to return it.
    if (mSGuideArrow) PoolMgr_MSGuideArrowTip::RecycleOneMSGuideArrowTip(&MSGuideArrow());
}

// `ClickObjectMgr` calls this when an object is removed, so that an arrow attached to it goes back
// to the pool first.
void DeadLandTaps::PutAwayMSGuideArrowFrom(const MapObject& ruin) {
    if (mSGuideArrow && mSGuideArrow->IsBelow(ruin.Object())) PutAwayMSGuideArrow();
}
