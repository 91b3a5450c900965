/*
 * Fills the handbook's scrolling list with merge chains, one row per chain and one cell per
 * object. `BaseCampHandBookComponent` looks up a category's chains and hands them to the list,
 * which asks for each row's size by index. A row sizes itself with the same `SizeFor`, so the
 * list's layout and the row's own size agree. Call the component's `Init` before showing a
 * category, because it binds the list.
 */
#include "features/handbook/base_camp_hand_book_item.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/chapter_rows.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/handbook/base_camp_hand_book_sub_item.h"
#include "features/handbook/handbook_nodes.h"
#include "ui/lists/copies.h"
#include "ui/lists/qel_wrap_content.h"

template class RegisterClass<BaseCampHandBookItem>;
template class RegisterClass<BaseCampHandBookComponent>;

namespace {
constexpr float kRowWidth = 1054.591f, kShelfWidth = 1052.503f, kLineHeight = 172;

struct Heights {
    float row, shelf;
};
Heights HeightsFor(const Handbook_ObjectTypeData& chain) {
    constexpr int kInOneLine = Handbook_IdData::kInOneLine;
    // Rounds up, so a partly filled line counts as a whole one. With six in a line, 13 objects
    // give (13 + 5) / 6 = 3 lines, hence one further line of 172 and a row height of 587.191.
    const int lines = (chain.TotalCount() + kInOneLine - 1) / kInOneLine;
    if (lines <= 1) return {260, 210};
    const float further = static_cast<float>(lines - 2) * kLineHeight;
    return {415.191f + further, 376 + further};
}
}  // namespace

Vec2 BaseCampHandBookItem::SizeFor(const Handbook_ObjectTypeData& chain) {
    return {kRowWidth, HeightsFor(chain).row};
}

void BaseCampHandBookItem::Created() {
    HandbookModel::Event_UnlockOneHandbook.Add(this, &BaseCampHandBookItem::Event_UnlockOneHandbookHandler);
}

void BaseCampHandBookItem::Show(std::shared_ptr<Handbook_ObjectTypeData> chain) {
    data = std::move(chain);
    Init();
}

void BaseCampHandBookItem::Init() {
    Object().GetRectangle()->SetSize(SizeFor(*data));
    otherShopBG->SetSize({kShelfWidth, HeightsFor(*data).shelf});
    // Rows are used for different chains, so the number of cells is set anew each time before they
    // are filled.
    const auto cells = ShowCopies(*entryCell, data->GoodsDataList().size());
    for (std::size_t i = 0; i < cells.size(); ++i) {
        cells[i]->data = data->GoodsDataList()[i];
        cells[i]->Init();
    }
    RefreshTitle();
}

void BaseCampHandBookItem::Event_UnlockOneHandbookHandler(const Handbook_IdData&) {
    // The event can arrive before `Show` has given this row a chain. The entry is not compared
    // with the chain, as `RefreshTitle` simply reads the count again.
    if (data) RefreshTitle();
}

void BaseCampHandBookItem::RefreshTitle() {
    // One unlocked object is enough to reveal the chain's name.
    const bool isKnown = data->UnlockCount() > 0;
    titleImage->SetPicture(UISpriteAtlasMgr::LoadSprite(isKnown ? "handBook_10" : "handBook_8", "MountainsSeas"));
    desText->SetText(L10NMgr::GetText(data->tableData->name));
    desText->Object().SetActive(isKnown);
    des2Text->Object().SetActive(!isKnown);
}

void BaseCampHandBookComponent::Init() {
    dataList.Bind(*wrapContent);
    wrapContent->Event_OnCalculateItemSize.Add({this, [this](int index) {
                                                    // `at` throws if the list asks for an index outside
                                                    // the current chains.
                                                    return BaseCampHandBookItem::SizeFor(
                                                        *dataList.Items().at(static_cast<std::size_t>(index)));
                                                }});
}

void BaseCampHandBookComponent::Refresh() {
    dataList.Refresh();
}

void BaseCampHandBookComponent::RefreshContent(HandBookTypeEnum type, int tagertIndex) {
    const auto group = HandbookModel::GroupDataDic().find(static_cast<int>(type));
    const bool isListed = group != HandbookModel::GroupDataDic().end();
    // A category without a group shows an empty list, so the chains of the previous category do
    // not remain.
    dataList.Show(isListed ? group->second->ObjectTypeDataList() : Handbook_GroupData::Types());
    // Scroll only after the new chains are set, since the index refers to them.
    dataList.ScrollTo(tagertIndex);
}
