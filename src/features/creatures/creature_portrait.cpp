/*
 * Fills one portrait from a creature id. The public calls differ in where the picture comes from,
 * and those for a creature meet in the private `Show`, which looks up the table row and then sets
 * the frame, picture, level and bond icons. An id without a row ends in `ShowEmpty`, so after a
 * call either `filled` or `emptySlot` is active, not both.
 */
#include "features/creatures/creature_portrait.h"

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "map/creatures/looks/creature_display.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "protocol/messages.h"
#include "ui/rewards/common_item_frame.h"

template class RegisterClass<CreaturePortrait>;

void ShowPictureIfAny(Image& image, std::shared_ptr<Picture> picture) {
    // Test the pointer before the move below, which leaves `picture` null.
    image.SetVisible(picture != nullptr);
    image.SetPicture(std::move(picture));
}

void CreaturePortrait::Show(int id) {
    Show(id, GlobalVariable::GetMonsterAvatar(id));
}

void CreaturePortrait::ShowOfOtherPlayer(const Army& army, int slot, const Skins& skins) {
    // A slot past the end of the army counts as id 0, which means an empty slot.
    const int id = slot < army.size() ? static_cast<int>(army[slot].identity().monster_id()) : 0;
    if (id == 0) return ShowEmpty();
    ShowOfOtherPlayer(id, {skins.begin(), skins.end()});
}

void CreaturePortrait::ShowOfOtherPlayer(int id, const std::map<int, int>& skins) {
    Show(id, MonsterSkinModel::GetOtherPlayerMonsterSprite(id, skins).second);
}

void CreaturePortrait::Show(int id, std::shared_ptr<Picture> avatar) {
    const auto row = TableDataMgr::GetSingleMapObjectData(id);
    if (!row) return ShowEmpty();
    filled->SetActive(true);
    emptySlot->SetActive(false);
    commonItemFrame->RefreshUI(id, true, true);
    ShowPictureIfAny(*iconImage, std::move(avatar));
    levelText->SetText(TextOf(row->level));
    ShowBondIcons(yokeList, id, &GlobalVariable::GetYokeIcon_2);
}

void CreaturePortrait::ShowEmpty() {
    filled->SetActive(false);
    emptySlot->SetActive(true);
}
