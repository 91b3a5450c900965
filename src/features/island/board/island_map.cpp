/*
 * Adapts the general map to the island by overriding the hooks of MapKind. Entering sets the game
 * state and loads the saved scene; leaving saves it, recycles pooled widgets and clears the map.
 * The hooks for merges, moves and removals translate board changes into report batches in MSModel,
 * which are cleared, filled and then sent in that order. A merge spans several hooks: MergeBegins
 * opens the batch, Offer may add to it, and ReportMerge completes and sends it. The hooks for
 * single objects mostly hand over to the object's IslandPiece.
 */
#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "assets/sound/island_playlist.h"
#include "config/rows/map_rows.h"
#include "core/app/global_variable.h"
#include "engine/draw/drawable.h"
#include "engine/draw/sprite.h"
#include "engine/motion/skeleton.h"
#include "features/island/areas/ms_map_unlock_skeleton.h"
#include "features/island/island_tools.h"
#include "features/island/miracles/ms_miracle_skeleton.h"
#include "features/island/ms_hand_book_model.h"
#include "features/island/ms_model.h"
#include "features/island/pieces/island_piece.h"
#include "map/board/board_events.h"
#include "map/board/map_grid.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/fly_icons/ms_tip_fly_ui.h"
#include "map/fly_icons/ms_tip_fly_world.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "storage/game_scene_data.h"
#include "storage/map_object_timer_control.h"
#include "storage/player_profile.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/pools/pool_mgr.h"
#include "ui/widgets/rich_text_label.h"
#include "ui/windows/sorting_layer_def.h"
#include "ui/windows/ui_mgr.h"

namespace {
/// Skips UI elements.
void ShiftAll(const SceneObject& node, float saturation, float lightness) {
    // Returning here leaves out the children too, so everything below a UI element keeps its
    // colours.
    if (node.GetRectangle()) return;
    if (auto* part = node.Get<Drawable>()) island::ShiftColors(*part, saturation, lightness);
    for (const SceneObject* child : node.Children()) ShiftAll(*child, saturation, lightness);
}

/// Returns the nearest ruin; if several are equally near, the one with the least work left.
MapObject* EasiestRuinNear(const MapGrid& cell) {
    // Ranks compare distance first, then work: (2.0, 5) beats (2.0, 7), but (1.5, 60) beats both.
    // Ruins farther away than 99 are ignored. Work is capped at 99, so at the same distance 120
    // and 150 count as equal and the ruin found first wins.
    constexpr int kFarthest = 99, kMostWork = 99;
    const Vec3 place =
        cell.Vegetation() ? cell.Vegetation()->Object().Position() : MapMgr::GetWorldPosByPoint(cell.point);
    MapObject* best = nullptr;
    std::pair<float, int> bestRank;
    for (MapObject* ruin : MSModel::StartFindRuinAroundTile(cell.point)) {
        const std::pair rank(Distance(ruin->Object().Position().XY(), place.XY()),
                             std::min(IslandPiece::Of(*ruin).RuinsAmount(), kMostWork));
        if (rank.first > kFarthest || (best && rank >= bestRank)) continue;
        best = ruin;
        bestRank = rank;
    }
    return best;
}

class IslandMap final : public MapKind {
public:
    IslandMap() : MapKind(GameState::MountainsSeas, "MSUI") {}

    // --- entering and leaving
    void Enter() const override {
        GlobalVariable::SetGameState(GameState::MountainsSeas);
        MSModel::startFlyToSeat = MSModel::showActivityAppearUI = false;
        MSModel::MS_EnterSence();
        LoadSaved(MSModel::SceneData());
    }

    void Leave() const override {
        // The scene is saved in this first group, while the map still has its objects. In the
        // second group, ClearAllMapData comes after the ball positions and the camera have been
        // recorded, for the same reason.
        RunAll({MSModel::MS_LeaveSence, MSModel::SaveSceneData, MSModel::EndVisit});
        MSModel::showActivityAppearUI = false;
        RunAll({PoolMgr_MSTipFlyUI::RecycleAllMSTipFlyUI, PoolMgr_MSTipFlyWorld::RecycleAllMSTipFlyWorld,
                PoolMgr_MSMiracleSkeleton::RecycleAllMSMiracleSkeleton,
                PoolMgr_MSMapUnlockSkeleton::RecycleAllMSMapUnlockSkeleton,
                PoolMgr_RichTextGameLabel::RecycleAllRichTextGameLabel, TrophyBallMgr::RecordBallPos,
                PlayerProfile::SaveCameraProperty, MapMgr::ClearAllMapData, [] { BoardEvents::visitEnded(); },
                IslandPlaylist::MSStopBG});
        MSModel::Initialized = false;
    }

    void Loaded() const override { MapMgr::SetUpIslandAreas(); }
    void Started() const override { MapObjectTimerControl::EntermountainsSeas(); }

    void ShowBalls() const override {
        TrophyBallMgr::AddMSTrophyBallForServer(MSModel::msIslandData());
        MSModel::buildSpecialBallUseServerData();
    }

    bool ReportVanished(const MapObject& object) const override {
        // A single removal also goes through the batch. Without the clearing step, entries of an
        // earlier removal would be sent again.
        MSModel::Update_Deleteobject_Event_ReadyData();
        MSModel::Update_Deleteobject_Event_Add(object);
        MSModel::Update_Deleteobject_Event_Send();
        return true;
    }
    bool DeletesOffer(MapObject& bubble) const override {
        // The id is copied because the bubble has been removed when the statistics line needs it.
        // The effect needs the bubble's position and the report needs its index in the offer list,
        // so both come before DelOneSpecialBall.
        const int id = bubble.Id();
        VFXMgr::PlayBatterballVFX(bubble.Object().Position(), SortingLayerDef::MAP_EFFECT);
        MSModel::MS_Delete_Special_Offer(bubble);
        MSModel::DelOneSpecialBall(bubble);
        TDGAModel::UserRightEvent(SelfEvent::MS_OpenSpecialOfferCount, "特惠球数据统计", Format("id:{0} 删除", id));
        return true;
    }

    MapObject* FindRuin(const MapGrid& deadCell) const override { return EasiestRuinNear(deadCell); }

    // --- merges
    bool MakesBalls() const override { return false; }
    bool GivesOnlyOne(int mergedId) const override { return MSHandBookModel::IsSecondaryPlayer(mergedId); }
    void MergeBegins(const MapObject& first, int resultId, int results) const override {
        // Opens the batch that Offer and ReportMerge add to. Clearing it again before ReportMerge
        // has sent it would lose the gains and offers collected so far.
        MSModel::Update_Mergeobject_Event_ReadyData();
        MSModel::Update_Mergeobject_Event_AddMaterial(resultId, results, first);
    }
    /// Shows the offer in a floating ball, which needs no cell.
    void Offer(int id, Vec3 place) const override {
        const MapObject* ball = MSModel::AddOneSpecialBall(id, place);
        // The new offer travels inside the merge message, because AddOneSpecialBall does not
        // report it.
        if (ball) MSModel::Update_Mergeobject_Event_AddSpecialOffer(*ball);
    }

    void ReportMerge(const MergeReport& merge) const override {
        // The change must hold at least as many removed coordinates as the merge has members.
        for (int i = 0; i < merge.members; ++i) {
            MSModel::Update_Mergeobject_Event_Remove(merge.change.remove_coord(i));
        }
        for (const auto& [object, from] : merge.moved) MSModel::Update_Mergeobject_Event_Move_List(*object, from);
        for (MapObject* object : merge.made) MSModel::Update_Mergeobject_Event_Add(*object);
        if (MSHandBookModel::IsExitPlayer(merge.resultId)) {
            // The objects changed because of the new islander have to enter the batch before it is
            // sent at the end of this method.
            MSModel::Update_Mergeobject_Event_AddForNpc(MSHandBookModel::ChangeAllPlayerToLingShi());
            // Do not show the new islander if `MSUI` is closed, because the player is then leaving the island.
            if (UIMgr::IsOpen("MSUI")) UIMgr::ShowUI("MSNewNpcAppearUI", merge.resultId);
            // The saved flag limits this statistics event to the first islander the player makes.
            if (!PlayerProfile::LoadMS_SyntheticNpc()) {
                TDGAModel::UserDefineEvent(SelfEvent::MS_SyntheticNpc, "合成NPC");
                PlayerProfile::SaveMS_SyntheticNpc(true);
            }
        }
        MSModel::Update_Mergeobject_Event_Send();
    }

    // --- dragging
    bool TakesDrop(MapObject& object, MapGrid* cell) const override {
        // Over a cell, MSDragEnd decides whether the drop is accepted. Without a cell the object
        // is treated as floating, and the drop always counts as taken.
        if (cell) return IslandPiece::Of(object).MSDragEnd(*cell);
        object.DragEndChangePosition();
        IslandPiece::Of(object).MSDragFloatingEnd(object.Object().Position());
        return true;
    }
    MapObject* ShowFeedHint(const MapObject& dragged) const override {
        MapObject* miracle = MSModel::GetTagertMiracleForDrag(dragged.Id());
        // A miracle in any other state gets no hint, and null tells the caller that none was
        // started.
        if (!miracle || miracle->MapObjectStatus() != GameProto::MAP_OBJECT_STATUS_NORMAl) return nullptr;
        IslandPiece::Of(*miracle).PlayFeedHint();
        return miracle;
    }
    void HideFeedHint(MapObject& hungry) const override { IslandPiece::Of(hungry).StopFeedHint(); }
    void ReportMove(const MapObject&, std::span<const MovedObject> moved) const override {
        MSModel::Update_Moveobject_Event_ReadyData();
        for (const auto& [object, from] : moved) {
            // The old cell comes with the entry and the new one is read from the object, so the
            // objects must already have their new cells when this runs.
            MSModel::Update_Moveobject_Event_Add(object->Id(), from, object->StaticPos());
        }
        MSModel::Update_Moveobject_Event_Send();
        DataConvert::ClearAllList();
    }

    // --- objects
    void Tapped(MapObject& object) const override { IslandPiece::Of(object).ClickInPeriodTimeLiftUpMS(); }
    bool SetsUp(MapObject& object, const MapObjectGameData* saved) const override {
        // Without saved data the object is new and gets its first setup instead of a restored
        // state.
        if (saved) {
            IslandPiece::Of(object).InitializeMSGameData(*saved);
        } else {
            IslandPiece::Of(object).InitializeExtraMSGameData();
        }
        return true;
    }
    void Placed(MapObject& object) const override {
        object.UpdateMapObjectItemLayer();
        IslandPiece::Of(object).ShowAnimation();
    }
    void SortWidgets(MapObject& object) const override {
        IslandPiece& piece = IslandPiece::Of(object);
        // These are separate checks, not a chain, because one piece can need several widgets: a
        // ruined factory gets both its star and its terrain item.
        if (piece.IsMiracleRuin()) piece.RefreshSeat();
        if (piece.IsMiracle()) piece.InitMiracleSeat();
        if (piece.IsMiracle() || piece.IsRuinedFactory()) piece.RefreshUpgradeStar();
        if (piece.IsRuin() || piece.IsRuinedFactory()) piece.InitRuinTerrainItem();
        if (piece.HasStore()) piece.InitStoreLayer();
        piece.RefreshBuildIcon();
        if (piece.IsMSPlayer()) piece.RefreshMSPlayerIcon();
    }
    void Fade(MapObject& object, float opacity) const override {
        // The comparisons are exact, so callers must pass 1 or kDead itself. Full opacity gives
        // the shifts 0 and 0, kDead gives -90 and 15, and another value such as 0.5 gives -60 and
        // 50.
        const bool isFull = opacity == 1, isDead = opacity == kDead;
        const float saturation = isFull ? 0 : isDead ? -90 : -60, lightness = isFull ? 0 : isDead ? 15 : 50;
        if (object.entitySprite) {
            island::ShiftColors(*object.entitySprite, saturation, lightness);
        } else if (object.skeletonAnimation) {
            // A skeleton fades through its alpha, and the two colour shifts are not used.
            object.skeletonAnimation->SetColor({1, 1, 1, opacity});
        } else if (const auto& figure = object.objectSkeletonAnimation;
                   figure && IslandPiece::Of(object).IsRuinedFactory()) {
            // At opacities in between, a ruined factory keeps its colours and only changes its
            // animation; kDead also shifts the colours.
            island::ShiftColors(*figure, isDead ? saturation : 0, isDead ? lightness : 0);
            figure->Play(0, isFull ? MapObject::ANI_NAME_IDLE : MapObject::ANI_NAME_WORK_ALIAS, true);
        } else if (figure) {
            ShiftAll(object.Object(), saturation, lightness);
        }
    }
};
// Built during static initialisation, so its constructor must not rely on globals that other
// source files set up dynamically.
const IslandMap onIsland;
}  // namespace
