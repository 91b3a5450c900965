/*
 * Sells lottery tickets for diamonds in a panel of bundles. `Created` ties each bundle to its
 * price row and connects the buttons once, while `InitUI` refreshes the contents and plays the
 * animations at each opening. A press goes through `Buy`, which sends the request, and on a good
 * answer through `Deliver`, which adds the tickets and then raises `Event_BuyTicketOver`. The
 * colours of the prices also follow each change of the player's diamonds.
 */
#include "features/festival/lottery/major_festivals_buy_ticket.h"

#include "account/analytics/tdga_model.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/activity_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/currency.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/unanswered/reserved.h"
#include "core/resources/atlas_def.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/festival/festival_looks.h"
#include "features/festival/major_festivals_lottery_model.h"
#include "features/festival/major_festivals_model.h"
#include "features/shop/shop_ui_ctrl.h"
#include "protocol/messages.h"
#include "ui/currency_bars/gem_bar.h"
#include "ui/dialogs/enough_gems.h"
#include "ui/motion/ui_animation.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_mgr.h"

using TicketShop = MajorFestivalsBuyTicket;

template class RegisterClass<TicketBundle>;
template class RegisterClass<TicketShop>;

namespace {

constexpr int kTicket = static_cast<int>(DMDataID::ActivityTicket);
constexpr int kTitleOfMonth = 31200031;
constexpr float kPictureSizes[] = {80, 120, 180};

Color StripColor(float alpha) {
    return {0.39607844f, 0.70980394f, 0.92941177f, alpha};
}

// Decides only the colour of the prices; `Buy` has its own check. An exact balance is enough: 80
// diamonds pay a price of 80.
bool CanPay(const LotteryPriceData& row) {
    return PlayerModel::Data().CurrentGem() >= row.costGem;
}

void ReportPress(const LotteryPriceData& row) {
    TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_BUY_LOTTERY_TICKET_UI_BUY_TICKET_BUTTON_COUNT,
                               TextOf(row.id));
}

}  // namespace

void TicketShop::Created() {
    PlayerModel::Data().Event_DiamondChange.Add({this, [this](int) { RefreshColors(); }});
    // Row ids start at 1 and follow the order of `bundles`. The id moves on even if a row is
    // missing, so without row 2 the third bundle still gets row 3.
    for (int id = 1; const Ref<TicketBundle>& bundle : bundles) {
        const auto row = bundle->row = TableDataMgr::GetSingleLotteryPriceData(id++);
        bundle->Object().SetActive(row != nullptr);
        // A bundle without a row stays hidden and unconnected, and its `row` stays null.
        if (!row) continue;
        bundle->countText->SetText(Format("x{0}", row->num));
        bundle->diamondText->SetText(TextOf(row->costGem));
        bundle->discountDiamondText->SetText(TextOf(row->originalPrice));
        // The old price appears only if it is higher: 100 against 80 is shown, 80 against 80 is
        // hidden together with its parent.
        bundle->discountDiamondText->Object().Parent()->SetActive(row->originalPrice > row->costGem);
        bundle->buyButton->clicked.Add([this, row] { Buy(row); });
        bundle->ticketButton->clicked.Add([] { UIMgr::ShowUI("MapObjectMsgUI", kTicket); });
    }
    gemBar->Event_OnClick.Add([] { ShopUICtrl::ShowTag(ShopTag::PaidGoodsShop); });
    closeButton->clicked.Add([this] {
        // The object stays active until the animation ends, or the player would not see the panel
        // close.
        TransformExpansion::PlayUIAnimation(*ticketPanel, UIAnimationEnum::Hide).OnComplete([this] {
            Object().SetActive(false);
        });
    });
}

void TicketShop::InitUI() {
    Object().SetActive(true);
    TransformExpansion::PlayUIAnimation(*ticketPanel, UIAnimationEnum::Appear)
        .SetMaskSprite(UISpriteAtlasMgr::LoadSprite("MF_BG2", AtlasDef::MajorFestivalsActivity))
        .SetMaskColor({1, 1, 1, 1})
        .SetScaleIntervalValue(1, 1)
        .SetAlphaIntervalValue(1, 1);
    titleText->SetText(L10NMgr::GetText(MajorFestivalsModel::GetTextID(kTitleOfMonth)));
    RefreshTicketCount();
    PlayAppearAnimation();
    RefreshColors();
    // Bounded by the shorter list, so a bundle beyond the third would keep its picture and size.
    // Ticket pictures count from 1, hence the `+ 1`.
    for (std::size_t i = 0; i < std::min(bundles.size(), std::size(kPictureSizes)); ++i) {
        Image& picture = *bundles[i]->ticketPicture;
        picture.SetPicture(FestivalLooks::Ticket(static_cast<int>(i) + 1));
        picture.SetKeepAspect(true);
        picture.Object().GetRectangle()->SetSize({kPictureSizes[i], kPictureSizes[i]});
    }
    for (const Ref<Image>& icon : ticketIcons) icon->SetPicture(FestivalLooks::Ticket());
}

void TicketShop::PlayAppearAnimation() {
    // Empties `motions` before the new tweens go in. The waits below are taken from its size, so
    // they are 0, 0.1 and 0.2 s; leftover tweens would delay the cards.
    for (Tween& motion : std::exchange(motions, {})) motion.Kill();
    for (const Ref<TicketBundle>& bundle : bundles) {
        bundle->strip->Object().GetRectangle()->SetAnchoredPosition({0, 390});
        bundle->strip->SetColor(StripColor(0));
        SceneObject& card = bundle->Object();
        card.SetLocalScale({0, 0, 0});
        motions.push_back(Sequence::Start()
                              .Wait(0.1f * static_cast<float>(motions.size()))
                              .Append(TweenScale(card, 1.1f, 0.1f))
                              .Append(TweenScale(card, 0.95f, 0.1f))
                              .Append(TweenScale(card, 1, 0.1f)));
    }
    // `at` throws if there is no bundle, so the panel needs at least one. The strips start when
    // the first card is done, at 0.3 s, while the third card grows until 0.5 s.
    motions.at(0).OnComplete([this] { DropStrips(); });
}

void TicketShop::DropStrips() {
    for (const Ref<TicketBundle>& bundle : bundles) {
        Image& strip = *bundle->strip;
        // The strip falls from 390 to -390 in 0.5 s. Its alpha reaches 0.6 at 0.15 s, 0.8 at 0.3 s
        // and 0 at 0.45 s, so it has vanished just before it stops. The tweens join `motions` so
        // that the next opening can kill them.
        motions.push_back(Sequence::Start()
                              .Append(TweenAnchored(*strip.Object().GetRectangle(), Axis::Y, -390, 0.5f))
                              .Insert(0, TweenColor(strip, StripColor(0.6f), 0.15f))
                              .Insert(0.15f, TweenColor(strip, StripColor(0.8f), 0.15f))
                              .Insert(0.3f, TweenColor(strip, StripColor(0), 0.15f)));
    }
}

void TicketShop::RefreshColors() {
    gemBar->RefreshValueWithoutAnimation();
    for (const Ref<TicketBundle>& bundle : bundles) {
        // The diamonds can change while a bundle has no row, and `CanPay` needs one.
        if (!bundle->row) continue;
        FestivalLooks::ColourPrice(*bundle->diamondText, CanPay(*bundle->row));
        if (bundle != bundles.front()) FestivalLooks::ColourPrice(*bundle->discountDiamondText, CanPay(*bundle->row));
    }
}

void TicketShop::RefreshTicketCount() {
    // Outside the activity the label keeps its last text.
    if (MajorFestivalsModel::IsActivityOpen())
        ticketCountText->SetText(TextOf(MajorFestivalsLotteryModel::TicketMount()));
}

void TicketShop::Buy(const RowPtr<LotteryPriceData>& row) {
    ReportPress(*row);
    // Only one purchase runs at a time, so a double press does not buy twice. The second press is
    // still reported.
    if (purchase.IsWaiting()) return;
    if (!HasGemsOrSaysSo(row->costGem)) return;
    GameProto::Event_buy_ticket_event event;
    event.set_id(row->id);
    event.set_diamond_count(row->costGem);
    // Captures `row` by value, because the parameter is a reference that need not outlive the
    // call, while the answer comes later.
    const auto bought = [this, row](const Answer<>& answer) {
        if (answer) {
            Deliver(*row);
        } else {
            Debug::Log("购买奖券失败");
        }
        // Runs after `Deliver`, so the label shows the new number; after a failure it shows the
        // old one.
        RefreshTicketCount();
    };
    purchase.Send(CmdProto::FestivalBuyTicket, event, Paying(DMDataID::Gem, row->costGem, bought));
}

void TicketShop::Deliver(const LotteryPriceData& row) {
    TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_LOTTERY_TICKET_OBTAIN, "DiamondBuy");
    ReportPress(row);
    // With 5 tickets, a bundle of 10 makes 15. The number has to be set before
    // `Event_BuyTicketOver`, because the lottery's window reads it again in response.
    if (MajorFestivalsModel::IsActivityOpen())
        MajorFestivalsLotteryModel::SetTicketMount(MajorFestivalsLotteryModel::TicketMount() + row.num);
    Debug::Log("购买奖券成功");
    Event_BuyTicketOver();
    RefreshColors();
    CommonObjectMgr::GetObjectCtrl()->ShowUI({{kTicket, row.num}}, nullptr, false, GetObjectUIType::None);
}
