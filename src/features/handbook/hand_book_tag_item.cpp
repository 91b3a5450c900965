/*
 * Shows one category's tab with its picture, translated name and number of new entries. `Init`
 * must run before `Refresh`, because it stores the category that both the tap and the count use.
 * Taps leave through a static event shared by the tabs, so listeners tell them apart by its
 * argument.
 */
#include "features/handbook/hand_book_tag_item.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/chapter_rows.h"
#include "config/table_data_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "ui/widgets/tab_bar.h"

template class RegisterClass<HandBookTagItem>;

constinit Event<void(HandBookTypeEnum)> HandBookTagItem::Event_TagButtonClick;

void HandBookTagItem::Created() {
    button->clicked.Add({this, [this] { Event_TagButtonClick(handBookType); }});
}

void HandBookTagItem::Init(HandBookTypeEnum type) {
    // The enum's value is the index, so the empty names keep the unused places 0, 7 and 8.
    // `Secret` is 9 and gives "secretTab" and "new_handbook_secret".
    constexpr std::string_view kNames[] = {"",        "resource", "miracle", "build", "chest",
                                           "monster", "other",    "",        "",      "secret"};
    handBookType = type;
    const std::string_view name = kNames[static_cast<std::size_t>(type)];
    Object().SetName(Format("{0}Tab", name));
    image->SetPicture(UISpriteAtlasMgr::LoadSprite(Format("new_handbook_{0}", name), ""));
    image->SetNativeSize();
    const auto group = TableDataMgr::GetSingleChainGroupData(static_cast<int>(type));
    nameText->SetText(group ? L10NMgr::GetText(group->name) : "");
}

void HandBookTagItem::Refresh(bool active) {
    MarkTab(*buttonImage, active);
    buttonImage->Object().GetRectangle()->SetSize(active ? Tab_Active_Size_For_Other : Tab_InActive_Size_For_Other);
    // Read anew at each call, so the tab shows a changed count only after another `Refresh`.
    const int waiting = HandbookModel::GetTagRedCount(handBookType);
    redDot->SetActive(waiting > 0);
    countText->SetText(TextOf(waiting));
}
