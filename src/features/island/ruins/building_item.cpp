/*
 * Opens a popup over a building with its construction time, and sends a fox to build on a click.
 * The popup goes back to its pool once a fox has started.
 */
#include "features/island/ruins/building_item.h"

#include "assets/sound/sound_mgr.h"
#include "config/rows/island_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/island/ms_model.h"
#include "features/island/pieces/island_piece.h"
#include "features/island/ruins/panel_pools.h"

template class RegisterClass<BuildingItem>;

void BuildingItem::Created() {
    button->clicked.Add(this, &BuildingItem::OnButtonClick);
}

void BuildingItem::Init(MapObject& owner) {
    IslandPiece& piece = IslandPiece::Of(owner);
    piece.HideMSBuildSpriteIcon();
    OpenOver(owner);
    const auto row = TableDataMgr::GetSingleGreenHillData(owner.Id());
    // The time of a ruined factory grows with its experience, so it is computed. Other buildings
    // use their row, or 0 without one.
    const int seconds = piece.IsRuinedFactory() ? piece.GetBuildTimeInt() : row ? row->time : 0;
    timeText->SetText(GlobalVariable::GetTimeStr(static_cast<float>(seconds)));
}

void BuildingItem::Close() {
    PoolMgr_BuildingItem::RecycleOneBuildingItem(this);
}

void BuildingItem::OnButtonClick() {
    // If no fox can start, the popup stays open and the player can click again.
    if (!MSModel::FoxStartWorking(*mapobject, FoxActionType::Build)) return MSModel::FindWorkerFox();
    SoundMgr::PlayDavidivXiuFu();
    Close();
}
