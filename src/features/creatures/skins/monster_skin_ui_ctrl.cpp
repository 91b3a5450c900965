/*
 * Lists the skins of all creatures in rows, where one selected skin opens a section with its story
 * and the buttons to wear it or take it off. A click travels from the cell to its row, which adds
 * its own index, and then to the page. The page records the selection in the model's shared list
 * and shows the rows again. The selection is stored twice, as `choiceIndex` in the row and as
 * `choice` on the skin, and both must change together.
 */
#include "features/creatures/skins/monster_skin_ui_ctrl.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "assets/sprites/skin_looks.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "map/creatures/looks/creature_display.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/notices/toast.h"
#include "ui/rewards/common_item_frame.h"

template class RegisterClass<MonsterSkinItem>;
template class RegisterClass<MonsterSubSkinItem>;
template class RegisterClass<MonsterSkinUICtrl>;

namespace {
constexpr int kNotOwned = 34902005;

// A negative `choiceIndex` means that nothing in the row is selected, and the result is then null.
SkinPtr SelectedIn(const MonsterSkinUIData& row) {
    return row.choiceIndex < 0 ? nullptr : row.list[static_cast<std::size_t>(row.choiceIndex)];
}

void Wear(const MonsterSkinUIData& row) {
    const SkinPtr skin = SelectedIn(row);
    if (!skin) return;
    TDGAModel::UserRightEvent(SelfEvent::MonsterSkin_UpdateSkinButton, "点击某个皮肤的更换按钮", skin->Id());
    MonsterSkinModel::UseSkin(*skin);
}

void TakeOff(const MonsterSkinUIData& row) {
    const SkinPtr skin = SelectedIn(row);
    if (!skin || !MonsterSkinModel::dataDic().contains(skin->monsterType)) return;
    TDGAModel::UserRightEvent(SelfEvent::MonsterSkin_UnloadSkinButton, "点击某个皮肤的卸去按钮", skin->Id());
    // Taking a skin off means wearing the first entry of the type's collection, so the order of
    // that collection matters. The check above keeps `at` from throwing for an unknown type.
    MonsterSkinModel::UseSkin(*MonsterSkinModel::dataDic().at(skin->monsterType).dataDic.At(0).second);
}
}  // namespace

void MonsterSkinItem::Created() {
    itemButton->clicked.Add(this, [this] {
        if (!data->state) ShowToast(kNotOwned);
        // For a skin the player does not own, -1 goes out after the notice, and the row drops it.
        // Such a skin can never become the selection.
        Event_OnItemButtonClick(data->state ? place : -1);
    });
}

void MonsterSkinItem::Show(const SkinPtr& skin, int placeInRow) {
    data = skin;
    place = placeInRow;
    const int wearer = WearerOf(skin->monsterType);
    skinNameText->SetText(SkinText(skin->MonsterSkinData->name, kGrownLevel));
    skinCommonItem->RefreshHandBookItemUI(wearer, false, false);
    skinCommonItem->ChangeMaterial(!skin->state);
    monsterSkinImage->SetPicture(SkinPicture(wearer, skin->Id()));
    SetGrey(*monsterSkinImage, !skin->state);
    monsterImage->SetPicture(PictureNamed(TextOf(wearer)));
    rarityImage->SetPicture(GlobalVariable::GetMapobjectQualityIcon(ComUtil::GetRarityID(wearer)));
    choiceFrame->SetActive(skin->choice);
    useText->SetActive(skin->IsWorn());
}

// Both the list, when it lays out the rows, and the row itself take their size from here, so the
// two agree. A row is 260 high, or 465 with the story section open.
Vec2 MonsterSubSkinItem::SizeOf(const MonsterSkinUIData& row) {
    return {1084, row.choiceIndex < 0 ? 260.f : 465.f};
}

void MonsterSubSkinItem::Created() {
    for (const auto& cell : cells) {
        cell->Event_OnItemButtonClick.Add(this, [this](int place) {
            if (place >= 0) Event_ChoiceOneSkinIndex(Index(), place);
        });
    }
    useSkinButton->clicked.Add(this, [this] { Event_UseSkinButtonClickHandler(data); });
    useDefaultButton->clicked.Add(this, [this] { Event_UseDefaultButtonClickHandler(data); });
}

void MonsterSubSkinItem::Show(const MonsterSkinUIData& row) {
    data = row;
    // The number of cells is fixed, so those beyond the end of the row's list are hidden.
    for (std::size_t i = 0; i < cells.size(); ++i) {
        SetShown(*cells[i], i < data.list.size());
        if (i < data.list.size()) cells[i]->Show(data.list[i], static_cast<int>(i));
    }
    const SkinPtr selected = SelectedIn(data);
    heroChoiceSkin->SetActive(selected != nullptr);
    Object().GetRectangle()->SetSize(SizeOf(data));
    if (!selected) return;
    // Moves the arrow under the selected cell, with cells 215 apart: index 2 gives 2 * 215 + 100 =
    // 530.
    arrow->GetRectangle()->SetAnchoredPosition({static_cast<float>(data.choiceIndex * 215 + 100), 128.5f});
    skinDesText->SetText(SkinText(selected->MonsterSkinData->story, kGrownLevel));
    storyImage->SetPicture(SkinPicture(WearerOf(selected->monsterType), selected->Id()));
    SetShown(*useSkinButton, !selected->IsWorn());
    SetShown(*useDefaultButton, selected->IsWorn());
}

void MonsterSkinUICtrl::Created() {
    // The list asks for sizes by index, and the answer comes from the items that `rows` holds.
    skinList->Event_OnCalculateItemSize.Add(this, [this](int index) {
        return MonsterSubSkinItem::SizeOf(rows.Items().at(static_cast<std::size_t>(index)));
    });
    rows.Bind(*skinList);
    // The handlers are attached when a row is created, not each time it is shown; otherwise one
    // click would be handled several times.
    rows.rowCreated.Add([this](MonsterSubSkinItem& row) {
        row.Event_ChoiceOneSkinIndex.Add(this, &MonsterSkinUICtrl::Select);
        row.Event_UseSkinButtonClickHandler.Add(&Wear);
        row.Event_UseDefaultButtonClickHandler.Add(&TakeOff);
    });
}

void MonsterSkinUICtrl::Init() {
    MonsterSkinModel::SortSkinList();
    rows.Show(MonsterSkinModel::skinUIList());
}

// Only one skin can be selected on the whole page, so the old selection is cleared in every row
// first. `place` must not be negative, as the selected skin is used without a null check; the rows
// pass on only valid places.
void MonsterSkinUICtrl::Select(int row, int place) {
    auto& all = MonsterSkinModel::skinUIList();
    if (row >= std::ssize(all)) return;
    for (MonsterSkinUIData& each : all) {
        each.choiceIndex = -1;
        for (const SkinPtr& skin : each.list) skin->choice = false;
    }
    all[static_cast<std::size_t>(row)].choiceIndex = place;
    const SkinPtr selected = SelectedIn(all[static_cast<std::size_t>(row)]);
    selected->choice = true;
    // Each row works on a copy of its data, so the change appears only after the list is shown
    // again. Scrolling comes last because the heights change: the old row shrinks and the new one
    // grows.
    rows.Show(all);
    rows.ScrollTo(row);
    TDGAModel::UserRightEvent(SelfEvent::MonsterSkin_ClickMyMonsterMsgSkinButton_Update, "点击所有皮肤界面的某个皮肤",
                              selected->Id());
}
