#include "map/touch/dead_land_taps.h"

#include "config/rows/map_rows.h"
#include "core/resources/res_mgr.h"
#include "features/island/guide/ms_guide_arrow_tip.h"
#include "features/island/ms_model.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/land/terrain_editor_model.h"
#include "map/objects/map_object.h"
#include "map/objects/widgets/completely_dead_tip.h"
#include "monsters/purify_progressbar.h"
#include "ui/notices/toast.h"
#include "ui/pools/pool_mgr.h"
#include "ui/windows/common_object_mgr.h"

constinit Ref<CompletelyDeadTip> DeadLandTaps::superDeadLandTip;
constinit bool DeadLandTaps::isEditorModel = false;

namespace {
constexpr int kClearRuins = 33300014;
constexpr Vec3 kAbove{0, 2, 0};

/// Returns the nearest ruin; if several are equally near, the one with the least work left.
MapObject* EasiestRuinNear(const MapGrid& cell) {
    constexpr int kFarthest = 99, kMostWork = 99;
    const Vec3 place =
        cell.Vegetation() ? cell.Vegetation()->Object().Position() : MapMgr::GetWorldPosByPoint(cell.point);
    MapObject* best = nullptr;
    std::pair<float, int> bestRank;
    for (MapObject* ruin : MSModel::StartFindRuinAroundTile(cell.point)) {
        const std::pair rank(Distance(ruin->Object().Position().XY(), place.XY()),
                             std::min(ruin->RuinsAmount(), kMostWork));
        if (rank.first > kFarthest || (best && rank >= bestRank)) continue;
        best = ruin;
        bestRank = rank;
    }
    return best;
}
}  // namespace

void DeadLandTaps::ClickUnlockButNotCuredObject(Vec3 position) {
    const MapGrid* cell = MapMgr::GetMapGridData(position);
    if (!cell || cell->Status() != MapGridState::UnlockButDead || !cell->deadLandData) return;
    if (!cell->deadLandData->ignorePure) {
        const int cured = cell->CurPurificationValue();
        return PurifyProgressbar::Show(*cell, cured, cured, cell->deadLandData->pureNeed1);
    }
    LoadSuperDeadLandTip();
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
    isEditorModel = TerrainEditorModel::IsRunMapEditor();
    HideSuperDeadLandDes();
}

void DeadLandTaps::HideSuperDeadLandDes() {
    if (superDeadLandTip && !isEditorModel) superDeadLandTip->HideTip();
}

void DeadLandTaps::ClickMSUnlockButNotCuredObjectDown(Vec3 position) {
    if (MapGrid* cell = MapMgr::GetMapGridData(position)) downGrid = cell->shared_from_this();
}

void DeadLandTaps::ClickMSUnlockButNotCuredObjectUp(Vec3 position) {
    const auto pressed = std::exchange(downGrid, nullptr);
    if (!pressed || pressed.get() != MapMgr::GetMapGridData(position)) return;
    if (pressed->Status() != MapGridState::UnlockButDead) return;
    if (MapObject* ruin = EasiestRuinNear(*pressed)) {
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
    if (mSGuideArrow) PoolMgr_MSGuideArrowTip::RecycleOneMSGuideArrowTip(&MSGuideArrow());
}

void DeadLandTaps::PutAwayMSGuideArrowFrom(const MapObject& ruin) {
    if (mSGuideArrow && mSGuideArrow->IsBelow(ruin.Object())) PutAwayMSGuideArrow();
}
