/*
 * Fills the card of a chain from its node: name, background, count of unlocked entries and the
 * picture of one entry that represents the chain. Show() has to run first, because Status() and
 * RefreshUI() dereference the node.
 */
#include "features/handbook/cards/handbook_object_type_item.h"

#include "config/rows/chapter_rows.h"
#include "config/rows/map_rows.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "features/handbook/handbook_nodes.h"

template class RegisterClass<Handbook_ObjectTypeItem>;

HandbookStatus Handbook_ObjectTypeItem::Status() const {
    return data->Status();
}

void Handbook_ObjectTypeItem::Show(std::shared_ptr<Handbook_ObjectTypeData> chain) {
    data = std::move(chain);
    RefreshUI();
}

void Handbook_ObjectTypeItem::RefreshUI() {
    const ChainTypeData& row = *data->tableData;
    Dress(row.ilustrationID, row.name);
    countText->SetText(Format("{0}/{1}", data->UnlockCount(), data->TotalCount()));
    const auto& entries = data->GoodsDataList();
    if (entries.empty()) return;
    // Show the second object of creatures and miracles, because their eggs and saplings look too similar.
    const auto group = static_cast<Handbook>(row.ilustrationID);
    // A Monster chain with five entries shows index 1. With a single entry the size check falls
    // back to index 0, which keeps the access in range.
    const bool showsSecond = (group == Handbook::Monster || group == Handbook::Miracle) && entries.size() > 1;
    ShowObject(entries[showsSecond ? 1 : 0]->tableData->id);
}
