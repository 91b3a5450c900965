/*
 * Supplies the smaller pieces of the lucky wheel: the countdown text, the prize slots, the history
 * lines, the table of probabilities and the question whether to pay gems for missing coins. All of
 * them read the wheel's state from the static members of `SkinPiecesModel` at the moment they are
 * shown, and keep little of their own. The gem window is the exception: it holds a price and a
 * pending action between opening and confirmation, so its calls must come in a fixed order.
 */
#include "features/creatures/skin_pieces/wheel_parts.h"

#include <algorithm>
#include <cmath>
#include <tuple>
#include <utility>
#include <vector>

#include "config/dm_data_id.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "core/text/word_for_word.h"
#include "core/time/time_form_data.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/creatures/skin_pieces/skin_lottery.h"
#include "features/creatures/skin_pieces/skin_pieces_data.h"
#include "features/creatures/skin_pieces/skin_pieces_model.h"
#include "protocol/messages.h"
#include "ui/dialogs/enough_gems.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/motion/ui_animation.h"
#include "ui/rewards/item_cell.h"
#include "ui/widgets/countdown_label.h"
#include "ui/widgets/price_button.h"
#include "ui/windows/ui_base.h"

template class RegisterClass<SkinPiecesLotteryItem>;
template class RegisterClass<SkinPiecesLotteryResultItem>;
template class RegisterClass<SkinPiecesRuleItem>;
template class RegisterClass<SkinPiecesRuleDetailUICtrl>;
template class RegisterClass<SkinPiecesCoinsNotEnoughUICtrl>;

// The remaining time is worded in two ways: while the state is `Waiting` it is put into a sentence
// about the opening, and in the other open states it stands alone.
std::string WheelTimeText() {
    constexpr int kClosed = 35210003, kOpensIn = 35210004;
    if (SkinPiecesModel::lotteryState == SkinPiecesLotteryActvityState::NotOpen) return L10NMgr::GetText(kClosed);
    const std::string left = GlobalVariable::GetMSUITimeStr(SkinPiecesModel::timeForm().RemainTime());
    return SkinPiecesModel::lotteryState == SkinPiecesLotteryActvityState::Waiting
               ? Format(L10NMgr::GetText(kOpensIn), left)
               : left;
}

void CountDownToChange(CountdownLabel& label, std::function<std::string()> text) {
    // The label's own number is ignored, because `text` reads the state and the time afresh on
    // each call. The wording can therefore change with the state of the wheel.
    label.SetWording([text = std::move(text)](int) { return text(); });
    label.Follow([] { return static_cast<int>(SkinPiecesModel::timeForm().RemainTime()); });
}

void SkinPiecesLotteryItem::Init(const ConfProto::LotteryOutputData& prize) {
    icon->SetPicture(ComUtil::GetSprite(TextOf(prize.id())));
    countText->SetText(Format("x{0}", prize.count()));
    Color tint = ComUtil::GetRarityColor(ComUtil::GetRarityID(static_cast<int>(prize.id())));
    tint.a = 0.6f;
    rarityImage->SetColor(tint);
}

void SkinPiecesLotteryResultItem::Init(const SkinPiecesReultDataClass& line) {
    resultText->SetText(Format(InGameLanguage("您获得         <color=#914444>{0} x{1}</color>"),
                               ComUtil::GetNameForId(line.id), line.count));
    // The division comes before the narrowing to `int`, so a large timestamp still fits:
    // 1,700,000,000,000 becomes 1,700,000,000.
    ComUtil::ShowTimeText(*timeText, static_cast<int>(line.timeStamp / 1000));
}

// --- the rules

void SkinPiecesRuleItem::Show(const Prize& prize) {
    prizeCell->Show(prize.id);
    itemCountText->SetText(Format("x{0}", prize.count));
    // Rounds to two decimals: 12.3456 becomes 1234.56, then 1235, and is shown as 12.35%.
    probabilityText->SetText(Format("{0}%", std::nearbyint(prize.percent * 100) / 100));
}

void SkinPiecesRuleDetailUICtrl::Created() {
    dataList.Bind(*prizeList);
    closeButton->clicked.Add(this, [this] {
        // The object is switched off only when the hide animation has ended; doing it at once
        // would cut the animation short.
        TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Hide).OnComplete([this] {
            Object().SetActive(false);
        });
    });
}

// Percentages are worked out anew each time the page opens, since draws change which prizes still
// count. With weights 10, 30 and 60, where the last prize is complete, the total is 40 and the
// page shows 25%, 75% and 0%.
void SkinPiecesRuleDetailUICtrl::Show() {
    Object().SetActive(true);
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Appear);
    const auto& offered = SkinPiecesModel::rouletteActivityConfigServerData().rewards();
    const auto weightOf = [](const auto& prize) {
        // the latest draws may have completed the pieces of a skin, and the wheel gives no more of these
        const bool isComplete = SkinPiecesModel::HasEnoughPieces(static_cast<int>(prize.id()));
        return isComplete ? 0 : static_cast<float>(prize.weight());
    };
    float totalWeight = 0;
    for (const auto& prize : offered) totalWeight += weightOf(prize);
    std::vector<SkinPiecesRuleItem::Prize> prizes;
    for (const auto& prize : offered) {
        prizes.push_back({static_cast<int>(prize.id()), static_cast<int>(prize.count()),
                          weightOf(prize) / std::max(totalWeight, 1.f) * 100});
    }
    // Puts the highest rarity first. Equal rarities are ordered by id and then by count, both
    // descending.
    std::ranges::sort(prizes, std::greater(), [](const auto& prize) {
        return std::tuple(ComUtil::GetRarityID(prize.id), prize.id, prize.count);
    });
    dataList.Show(std::move(prizes));
}

// --- paying in gems

void SkinPiecesCoinsNotEnoughUICtrl::OnCreate() {
    confirmButton->clicked.Add(this, &SkinPiecesCoinsNotEnoughUICtrl::Confirm);
}

// Opening the window clears the old action, so `SetConfirmButton` must be called after the window
// is shown. The parameter must hold a `bool`, or the cast throws.
void SkinPiecesCoinsNotEnoughUICtrl::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    confirmButtonCallBack = nullptr;
    RefreshUI(std::any_cast<bool>(param1));
}

void SkinPiecesCoinsNotEnoughUICtrl::RefreshUI(bool isSingle) {
    // A single draw asks for one coin whatever the player has, while ten draws ask only for the
    // shortfall. If ten draws need 10 coins and the player has 7, this is 3; at 20 gems a coin the
    // cost is 60.
    const int count = isSingle ? 1 : SkinPiecesModel::CoinsOfTenDraw() - SkinPiecesModel::lotteryCoinCount;
    cost = count * SkinPiecesModel::GemsForOneCoin();
    countText->SetText(Format("x{0}", count));
    confirmButton->Show(DMDataID::Gem, cost);
}

void SkinPiecesCoinsNotEnoughUICtrl::Confirm() {
    // The action is taken out of the member before anything else happens, so it can run only once
    // for each time it is set.
    const auto action = std::exchange(confirmButtonCallBack, nullptr);
    Hide();
    // The gems are checked first, so the action does not run when they are too few.
    if (HasGemsOrSaysSo(cost) && action) action();
}
