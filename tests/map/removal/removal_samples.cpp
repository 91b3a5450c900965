/*
 * Registers sample views of the two windows for removing or buying a chest, each with a function
 * that fills in the data and shows the window.
 */
#include "config/rows/map_rows.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "map/objects/map_object.h"
#include "ui/windows/ui_mgr.h"
#include "windows/window_sample.h"

namespace {

const WindowSample destroy{"DestroyGoodWindowUI", [] {
                               // Static, because the window receives only a reference and the
                               // object must outlive this function. A second call reuses the
                               // object and just refreshes its data.
                               static auto& object = SceneObject::Create("crystal").Add<MapObject>();
                               object.RefreshTableData(10103);
                               UIMgr::ShowUI("DestroyGoodWindowUI", Ref<MapObject>(&object));
                           }};

const WindowSample chest{"NotEnoughDiamondBuyTreasureChestUI", [] {
                             PlayerModel::Data().SetGoldCeiling(5000);
                             TapEventData row;
                             row.id = 40401;
                             row.needDiamond = 88;
                             // The discount is a negative fraction, not a whole number of percent.
                             row.discount = -0.3f;
                             row.showReward = 10103;
                             UIMgr::ShowUI("NotEnoughDiamondBuyTreasureChestUI",
                                           RowPtr<TapEventData>(boost::make_local_shared<TapEventData>(row)));
                         }};

}  // namespace
