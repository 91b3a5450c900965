/*
 * Draws one selectable title row and picks the language of the texts. A click only raises
 * Event_Selected; the window that owns the list decides what is selected and calls SetSelected on
 * its rows.
 */
#include "account/web/faq_item.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/text/hex_color.h"
#include "core/text/l10n_mgr.h"
#include "engine/draw/picture.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

template class RegisterClass<FAQItem>;

namespace {
constexpr Color General_Color_Title = HexColor(0x914477), BeSelect_Color_Title = HexColor(0xF8F9E8);

bool IsChinese() {
    return L10NMgr::GetGameLanguageType() == LanguageTypeEnum::Chinese;
}
}  // namespace

const std::string& FAQData::Title() const {
    // Any game language other than Chinese gets the English text.
    return IsChinese() ? title : title_en;
}
const std::string& FAQData::Content() const {
    return IsChinese() ? content : content_en;
}

void FAQItem::Created() {
    faqButton->clicked.Add({this, [this] { Event_Selected(*this); }});
}

void FAQItem::SetData(const FAQData& newData) {
    data = newData;
    titleText->SetText(data.Title());
    // A row can be given new data while it is in use, so its picture and title colour are set
    // again to agree with isSelect.
    SetSelected(isSelect);
}

void FAQItem::SetSelected(bool selected) {
    isSelect = selected;
    bg->SetPicture(UISpriteAtlasMgr::LoadSprite(selected ? "mail_item_selected" : "mail_item_unselected", ""));
    titleText->SetColor(selected ? BeSelect_Color_Title : General_Color_Title);
}
