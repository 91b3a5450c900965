/*
 * Draws one row of the mail list and handles a click on it. `SetData` gives the row a mail, and
 * may do so again at any time because rows are reused for other mails. A click raises
 * `Event_MailBeSelect` first, and only then marks the mail as selected and read, sorts the model's
 * list and redraws the row.
 */
#include "features/social/mail/mail_item.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/resources/atlas_def.h"
#include "core/text/hex_color.h"
#include "core/time/timer_mgr.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/social/mail_model.h"

template class RegisterClass<MailItem>;

namespace {

constexpr Color General_Color_Title = HexColor(0x914477), BeSelect_Color_Title = HexColor(0xF2F3E4);
constexpr Color General_Color_Time = HexColor(0x7D5526), BeSelect_Color_Time = HexColor(0xFFCA28);
constexpr Vec2 kGeneralSize{370, 80}, kSelectedSize{379, 80};

std::string_view IconOf(const MailData& mail) {
    if (mail.rewardList.empty()) return "mail_icon_mail";
    return mail.isReceive ? "mail_icon_gift1" : "mail_icon_gift";
}

}  // namespace

void MailItem::Created() {
    mailItemButton->clicked.Add(this, &MailItem::OnMailItemButtonClick);
}

void MailItem::SetData(std::shared_ptr<MailData> mail) {
    data = std::move(mail);
    titleText->SetText(data->title);
    const CalendarTime sent = TimerMgr::GetDateTime(data->sendTime);
    timeText->SetText(Format("{0}-{1}-{2}", sent.year, sent.month, sent.day));
    RefreshColor();
    ReadMail();
}

void MailItem::OnMailItemButtonClick() {
    const auto mail = data;  // copied, because the handler may assign another mail to this row
    Event_MailBeSelect(*this);
    // Set after the event, because `MailInterface` decides from `isRead` whether to report the
    // mail to the server, and clears `isSelect` of the mail opened before, which can be this one.
    mail->isSelect = mail->isRead = true;
    MailModel::SortAllMail();
    RefreshColor();
    ReadMail();
}

void MailItem::RefreshColor() {
    const bool isSelect = data->isSelect;
    itemBackGround->SetPicture(
        UISpriteAtlasMgr::LoadSprite(isSelect ? "mail_item_selected" : "mail_item_unselected", ""));
    itemBackGround->Object().GetRectangle()->SetSize(isSelect ? kSelectedSize : kGeneralSize);
    titleText->SetColor(isSelect ? BeSelect_Color_Title : General_Color_Title);
    timeText->SetColor(isSelect ? BeSelect_Color_Time : General_Color_Time);
    typeIcon->SetPicture(UISpriteAtlasMgr::LoadSprite(IconOf(*data), AtlasDef::AnncouncementsAndMailAtlas));
    typeIcon->SetNativeSize();
}

void MailItem::ReadMail() {
    // A read mail keeps the mark while it is unclaimed and within a day of its expiry.
    attentionMark->SetActive(!data->isRead || data->ShowExpireTip());
    expireTipText->SetEnabled(data->ShowExpireTip());
}
