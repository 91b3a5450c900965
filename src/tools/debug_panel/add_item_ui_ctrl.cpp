/*
 * Lists the game's objects in a debug panel and adds the tapped one to the map. The panel fills
 * its list with all objects or with the results of a search, and each row holds the configuration
 * row it shows. A tap runs the matching device command, and the row then raises an event with the
 * object's name, which the panel shows as a fading message.
 */
#include "tools/debug_panel/add_item_ui_ctrl.h"

#include "account/update/res_update_mgr.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/map_rows.h"
#include "core/app/running_game.h"
#include "core/text/l10n_mgr.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/pointer_events.h"
#include "engine/ui/text_input.h"
#include "map/land/terrain_editor_model.h"
#include "tools/console/device_command.h"
#include "tools/object_search.h"
#include "ui/lists/qel_wrap_content.h"

template class RegisterClass<AddItem>;
template class RegisterClass<AddItemUICtrl>;

void AddItem::Created() {
    button->clicked.Add(this, &AddItem::Place);
}

void AddItem::Data(RowPtr<MapObjectData> row) {
    data = std::move(row);
    itemImage->SetPicture(UISpriteAtlasMgr::LoadSprite(std::to_string(data->id), ""));
    itemText->SetText(L10NMgr::GetText(data->name));
    idText->SetText(std::to_string(data->id));
    initName->SetText(data->standbyName);
}

// `AddFloatingObject` returns nothing, so its objects are announced in any case. `AddItem` reports
// failure, and then no message appears.
void AddItem::Place() {
    if (data->detachGrid) {
        DeviceCommand::AddFloatingObject(data->id);
    } else if (!DeviceCommand::AddItem(data->id)) {
        return;
    }
    Event_AddItem(itemText->Text());
}

void AddItemUICtrl::Created() {
    Instance = this;
    button->clicked.Add(this, &AddItemUICtrl::OnCloseButton);
    findButton->clicked.Add(this, &AddItemUICtrl::OnSearchButtonClick);
    findField->ended.Add({this, [this](const std::string&) {
                              OnSearchButtonClick();
                              // keep the focus after Enter, but not after a tap elsewhere
                              if (WindowPointers::Selected() == &findField->Object()) findField->Focus();
                          }});
    // Registered before the list is first shown, so that the rows created for it are connected
    // too.
    selectDataList.rowCreated.Add([this](AddItem& row) { row.Event_AddItem.Add(this, &AddItemUICtrl::EventAddDone); });
    selectDataList.Bind(*content, [](AddItem& row, const auto& data) { row.Data(data); });
    // The list shows sprites and names, so without the game's assets it waits for the download to
    // finish.
    if (RunningGame::IsGameAssetsReady) return InitData();
    ResUpdateMgr::Event_DownloadFinish.Add(this, &AddItemUICtrl::InitData);
}

void AddItemUICtrl::InitData() {
    selectDataList.Show(TerrainEditorModel::AllOjbectElements());
}

void AddItemUICtrl::OnSearchButtonClick() {
    selectDataList.Show(FindObjectRows(findField->Text(), true));
}

// Also opens the panel: each part is switched to the opposite state, so all three must start
// alike. The search is cleared both ways, and the full list returns.
void AddItemUICtrl::OnCloseButton() {
    for (SceneObject* part : {&findButton->Object(), &findField->Object(), &content->Object()})
        part->SetActive(!part->IsActive());
    findField->SetText("");
    InitData();
}

void AddItemUICtrl::EventAddDone(const std::string& name) {
    addText->SetText(name + "Add Done!!!");
    // A fade from the previous object may still be running and would go on dimming the new
    // message.
    KillTweens(*addText);
    addText->SetColor({1, 1, 1, 1});
    TweenAlpha(*addText, 0, 1);
}
