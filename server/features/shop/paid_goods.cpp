#include "server/features/shop/shop.h"
#include "server/features/shop/shop.pb.h"

// Goods for real money: diamonds, areas and month cards.

using namespace GameProto;

namespace Server::Shop {
namespace {

constexpr int kMonthCard = 2;
constexpr int kGiftTitle = 92600050, kGiftText = 92600051;

Items GiftOf(const Row& goods) {
    Items gift = goods.Goods("reward");
    gift.push_back({kDiamond, goods.Number("diamondCount")});
    return gift;
}

/// Mails the daily gifts of the player's month cards, including those of missed days.
void SendDueGifts(Call& call) {
    const std::int64_t tomorrow = StartOfDay(call.Now()) + kDay;
    for (const Month_mail_record& card : call.player.Mail().month_record()) {
        auto& saved = call.Saved<ServerSave::ShopMonthCards>();
        std::int64_t& due = (*saved.mutable_next_gift())[card.month_card_id()];
        std::int64_t& shift = (*saved.mutable_shift())[card.month_card_id()];
        // If the date was wrong by days, the next gift may be far away. Don't correct hours, which only let the gift of
        // the next day come on the evening before.
        if (due > tomorrow + kDay) {
            shift += due - tomorrow;
            due = tomorrow;
        }
        const std::int64_t lastDay = StartOfDay(static_cast<std::int64_t>(card.expire_time())) - shift;
        for (; due != 0 && due <= call.Now() && due < lastDay; due = StartOfDay(due) + kDay) {
            Mail_data& mail =
                SendMail(call, {.gifts = GiftOf(call.tables.Find("PurchaseDataTable", card.month_card_id()))});
            mail.set_type(MAIL_TYPE_MONTHLY_CARD);
            mail.set_month_card_id(card.month_card_id());
            mail.set_title_id(kGiftTitle);
            mail.set_content_id(kGiftText);
            mail.set_display_time(due);
        }
    }
}

void DeliverGoods(Call& call, Purchase& purchase) {
    const Row goods = call.tables.Find("PurchaseDataTable", purchase.value);
    if (!goods) return;
    Grant(call, kVipPoints, goods.Number("vipExp"));
    if (const int area = goods.Number("unlock"); area > 0) {
        Board(call.player.Camp()).OpenArea(area);
        return;
    }
    Grant(call, GiftOf(goods));
    Shop_item_data& entry = EntryOf(call, DIAMOND_SHOP, goods.Id());
    entry.set_buy_count(entry.buy_count() + 1);
    if (goods.Number("type") == kMonthCard) StartMonthCard(call, goods);
}

}  // namespace

void StartMonthCard(Call& call, const Row& goods) {
    SendDueGifts(call);
    auto& cards = *call.player.Mail().mutable_month_record();
    Month_mail_record* card = FindIf(cards, [&](const auto& each) { return each.month_card_id() == goods.Id(); });
    if (!card) card = cards.Add();
    card->set_month_card_id(goods.Id());
    if (static_cast<std::int64_t>(card->expire_time()) <= call.Now()) {
        card->set_expire_time(call.Now());
        auto& saved = call.Saved<ServerSave::ShopMonthCards>();
        (*saved.mutable_next_gift())[goods.Id()] = call.Now();
        saved.mutable_shift()->erase(goods.Id());
    }
    card->set_expire_time(card->expire_time() + goods.Number("continueDays") * kDay);
    SendDueGifts(call);
}

void MailFirstGift(Call& call, const Row& card) {
    SendMail(call, {"月卡的见面礼", "A gift with your Monthly Card", "感谢你购买月卡。这份礼物随卡送出。",
                    "Thank you for your Monthly Card. This gift comes with it.", GiftOf(card)});
}

void RegisterPaidGoods(Registry& on) {
    on.Delivery(RechargeProto::RECHARGE_TYPE_NORMAL, DeliverGoods);
    on.CatchUp(SendDueGifts);
}

}  // namespace Server::Shop
