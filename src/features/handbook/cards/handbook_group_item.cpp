/*
 * Fills the card of a group from its node. Show() stores the node and RefreshUI() redraws from it,
 * so Show() must come before the first Status() or RefreshUI(), both of which dereference the
 * node.
 */
#include "features/handbook/cards/handbook_group_item.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/chapter_rows.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "features/handbook/handbook_nodes.h"

template class RegisterClass<Handbook_GroupItem>;

HandbookStatus Handbook_GroupItem::Status() const {
    return data->Status();
}

void Handbook_GroupItem::Show(std::shared_ptr<Handbook_GroupData> group) {
    data = std::move(group);
    RefreshUI();
}

void Handbook_GroupItem::RefreshUI() {
    const ChainGroupData& row = *data->tableData;
    const auto picture = [&](std::string_view name) { return UISpriteAtlasMgr::LoadSprite(Format(name, row.id), ""); };
    Dress(row.id, row.name);
    countText->SetText(Format("{0}/{1}", data->UnlockedCount(), data->TotalCount()));
    // The group id is part of the sprite names: group 3 loads handbook_kind_3, handbook_fingue_31
    // and handbook_fingue_32.
    itemImage->SetPicture(picture("handbook_kind_{0}"));
    itemImage->SetNativeSize();
    fingueImage_1->SetPicture(picture("handbook_fingue_{0}1"));
    fingueImage_2->SetPicture(picture("handbook_fingue_{0}2"));
}
