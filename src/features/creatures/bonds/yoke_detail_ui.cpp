/*
 * Fills the window that explains a bond. OnShow looks up the bond by the id it is given, writes
 * the texts and hands each creature type to a row, which picks one creature to represent the type.
 */
#include "features/creatures/bonds/yoke_detail_ui.h"

#include "config/row.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "features/creatures/bonds/yoke_widgets.h"
#include "map/board/map_mgr.h"
#include "map/creatures/looks/creature_display.h"
#include "map/creatures/yoke_helper.h"
#include "ui/rewards/common_item_frame.h"
#include "ui/windows/ui_base.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<YokeDetailShowItem>;
template class RegisterClass<YokeDetailUI>;

namespace {
/// Returns the creature that the window shows for this type: the one of level 5, or the first one if there is no level
/// 5.
RowPtr<MapObjectData> FormThatStandsFor(int objectType) {
    // An id is the type times 100 plus the level. For type 123 this tries 12305; if that is
    // missing, 12301 would match below, because 12301 / 100 is 123.
    if (auto usual = TableDataMgr::GetSingleMapObjectData(objectType * 100 + 5)) return usual;
    for (const auto& creature : TableDataMgr::GetAllMonsterAttributesDatas()) {
        if (creature->id / 100 == objectType) return TableDataMgr::GetSingleMapObjectData(creature->id);
    }
    return nullptr;
}
}  // namespace

void YokeDetailShowItem::RefreshUI(int objectType) {
    const auto form = FormThatStandsFor(objectType);
    // A type without a creature hides its row instead of leaving the previous creature in it.
    Object().SetActive(form != nullptr);
    if (!form) return;
    nameText->SetText(L10NMgr::GetText(form->name));
    iconImage->SetPicture(GlobalVariable::GetMonsterAvatar(form->id));
    commonItemFrame->RefreshUI(form->id, true, true);
    const bool isLiningUp = UIMgr::IsOpen("PlunderUI") || UIMgr::IsOpen("LeagueBossUI");
    // While one of these two windows is open, the frame's material depends on whether the map
    // holds a creature of this type.
    commonItemFrame->ChangeMaterial(isLiningUp && MapMgr::GetMapObjectEntityListType(objectType).empty());
    ShowBondIcons(yokeList, form->id, &GlobalVariable::GetYokeIcon_2);
}

void YokeDetailUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // The parameter must hold exactly an int, or the cast throws. For an unknown bond the window
    // keeps its previous contents.
    const auto bond = TableDataMgr::GetSingleYokeBonusData(std::any_cast<int>(param1));
    if (!bond) return;
    yokeIcon->SetPicture(GlobalVariable::GetYokeIcon_4(bond->id));
    yokeIcon->SetNativeSize();
    title->SetText(L10NMgr::GetText(bond->yokeName));
    content->SetText(Format(L10NMgr::GetText(bond->yokeDetail), bond->activateCount, BonusPercentage(*bond)));

    const YokeBonusGameData members(bond);
    for (std::size_t i = 0; i < list.size(); ++i) {
        // Show the row first: RefreshUI may hide it again if the type has no creature. With five
        // rows and three types, the last two rows are hidden; types beyond the number of rows are
        // not shown.
        SetShown(*list[i], i < members.typeDic.size());
        if (i < members.typeDic.size()) list[i]->RefreshUI(members.typeDic.At(i).first);
    }
}
