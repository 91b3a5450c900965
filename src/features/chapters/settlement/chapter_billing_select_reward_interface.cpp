/*
 * Lets the player pick reward cards after a won level, some free and some for gems, and gives out
 * a chest on the way. InitData resets the counters, draws the chest and prepares the cards; each
 * pick is then counted in selectRewaredDict. Continue takes the free picks that are left and
 * starts a timer, and Leave ends the settlement. Whether continueButton is active doubles as the
 * flag for picking still being open, so its state steers more than the display.
 */
#include "features/chapters/settlement/chapter_billing_select_reward_interface.h"

#include <array>

#include "account/analytics/tdga_model.h"
#include "config/rows/chapter_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/login_state.h"
#include "core/app/map_scene_mgr.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/format.h"
#include "engine/base/random.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/chapters/chapter_chest_model.h"
#include "features/chapters/chapter_model.h"
#include "features/chapters/chests/chapter_chest.h"
#include "features/chapters/settlement/chapter_reward_cards.h"
#include "features/chapters/settlement/open_settlement.h"
#include "net/reports/own_board.h"
#include "storage/player_profile.h"
#include "ui/currency_bars/gem_bar.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/windows/sorting_layer_def.h"
#include "ui/windows/ui_mgr.h"

namespace {
using Choice = ChapterBillingSelectRewardInterface;

constexpr int kPaidPicks = 4;
constexpr int kFreePicksLeft = 21500014;

/// The displayed chance of each rarity in a paid pick, by the number of earlier paid picks. Must match the loot rules
/// of the chapters.
using Chances = std::array<std::array<int, kPaidPicks>, 5>;
// The row is the rarity, starting at 1, and the column the number of earlier paid picks. Each
// column adds up to 100, as 60 + 25 + 10 + 5 in the first; the empty fifth row is filled with
// zeros.
constexpr Chances kChances{{{60, 10, 0, 0}, {25, 60, 20, 0}, {10, 20, 60, 50}, {5, 10, 20, 50}, {}}};
/// The same once the player has got all rewards of the highest rarity that a day allows.
constexpr Chances kChancesWithoutHighest{{{63, 11, 0, 0}, {26, 67, 25, 0}, {11, 22, 75, 100}, {}, {}}};
}  // namespace

template class RegisterClass<ChapterSelectRewardProbabilityDesInterface>;
template class RegisterClass<Choice>;

void ChapterSelectRewardProbabilityDesInterface::InitData(int value) {
    Appear();
    const Chances& chances = PlayerProfile::CanGetEicpRewards() ? kChances : kChancesWithoutHighest;
    for (std::size_t i = 0; i < RewardProbabilityDesList.size() && i < chances.size(); ++i) {
        const auto label = [&](std::string_view name) {
            return RewardProbabilityDesList[i]->Child(name)->Get<Label>();
        };
        const auto chance = [&](int picks) {
            // Column value is the coming paid pick and value + 1 the one after it. After three
            // paid picks the second is past the table and shows dashes; after four both do.
            return picks < kPaidPicks ? Format("{0}%", chances[i][static_cast<std::size_t>(picks)]) : "--";
        };
        const int rarity = static_cast<int>(i) + 1;
        label("ordinaryText")->SetText(GlobalVariable::RarityToString(rarity));
        label("ordinaryText")->SetColor(GlobalVariable::RarityToColor(rarity));
        label("ordinaryProbabilityText")->SetText(chance(value));
        label("ordinaryProbabilityText1")->SetText(chance(value + 1));
    }
}

// --- opening

void Choice::Created() {
    continueButton->clicked.Add(this, &Choice::OnContinueButtonClick);
    clickExitButton->clicked.Add([this] {
        MapSceneMgr::CloseFullSceneMask();
        Leave();
    });
    gemBar->Event_OnClick.Add([this] {
        Debug::Log("购买钻石按钮点击  呼出钻石购买商店");
        Event_OpenShopUI();
    });
    for (const auto& card : rewardList) {
        card->Event_ChapterRewardSelectItemClick.Add(this, &Choice::EventChapterRewardSelectItemClick);
        // Reads the counter at the time of the click, so the chances fit the next paid pick.
        card->Event_ChapterRewardItemHelpClick.Add([this] { rewardProbability->InitData(diamondBuyCount); });
    }
}

void Choice::InitData() {
    Appear(false);
    // Has to precede DropChest, whose timer collects nothing while chestIsGet is still set.
    isExit = chestIsGet = false;
    continueButton->Object().SetActive(true);
    clickExitButton->Object().SetActive(false);
    collectBoxTrans->Object().SetActive(false);
    rewardProbability->Hide();
    getFreeRawaredCount = diamondBuyCount = 0;
    ShowFreePicksLeft();
    gemBar->RefreshValueWithoutAnimation();
    GlobalVariable::gemBarInChapterSceneUI = gemBar;
    ChapterModel::buyRewaredDiamondCount = 0;
    DropChest();
    for (const auto& card : rewardList) card->InitData();
    chapterChest->Refresh();
}

// --- the chest

RowPtr<TimedChestData> Choice::ChestAt(std::span<const RowPtr<TimedChestData>> chests, int drawn) {
    // Adds up the weights until they reach the drawn number: for weights 20, 30 and 50, drawing 20
    // gives the first chest, 21 the second and 51 the third. An empty list or a number above the
    // total gives null.
    int total = 0;
    for (const auto& chest : chests) {
        total += chest->weight;
        if (total >= drawn) return chest;
    }
    return nullptr;
}

RowPtr<TimedChestData> Choice::DrawChest(const LevelData& level) {
    std::vector<RowPtr<TimedChestData>> chests;
    int weight = 0;
    for (const int id : level.chestList) {
        const auto chest = TableDataMgr::GetSingleTimedChestData(id);
        if (!chest) continue;
        chests.push_back(chest);
        weight += chest->weight;
    }
    // If the weights add up to 0, the number is 0, which picks the first chest found; if none was
    // found, the result is null.
    return ChestAt(chests, weight > 0 ? RandomInt(0, weight) : 0);
}

void Choice::DropChest() {
    const auto level = ChapterModel::CurrentLevelData();
    const auto chest = level ? DrawChest(*level) : nullptr;
    // Cleared so that a chest from an earlier settlement is not collected again.
    ChapterModel::chestData = nullptr;
    boxItem->Object().SetActive(chest != nullptr);
    if (!chest) return;
    const bool hasSlot = ChapterChestModel::ChestSlotIsEmpty();
    boxItem->InitRefresh(chest, hasSlot);
    // Without a free slot the chest is shown and reported as dropped, but chestData stays null and
    // nothing is collected.
    if (hasSlot) {
        ChapterModel::chestData = chest;
        TDGAModel::UserDefineEvent(SelfEvent::LEVEL_RECIEVE_CHEST, TextOf(chest->outputIndex));
        collecting = Timer::AddDelayFunc(0.5f, {this, &Choice::EventCollectChapterBox});
    }
    TDGAModel::UserDefineEvent(SelfEvent::LEVEL_DROP_CHEST, TextOf(chest->outputIndex));
}

void Choice::EventCollectChapterBox() {
    const auto chest = ChapterModel::chestData;
    // Called by the timer and again by Leave; the flag lets only the first call create the chest.
    if (!chest || std::exchange(chestIsGet, true)) return;
    ChapterChestModel::CreateNewChest(chest->id);
    FlyChestToItsSlot(chest->outputIndex);
}

void Choice::FlyChestToItsSlot(int objectId) {
    SceneObject &flying = collectBoxTrans->Object(), &bar = chapterChest->Object();
    ShowObjectPicture(*collectBoxTrans, objectId);
    // An earlier flight leaves the picture transparent and at half size.
    collectBoxTrans->SetColor({1, 1, 1, 1});
    flying.SetLocalScale({1, 1, 1});
    flying.SetPosition(boxItem->GetIconImage()->Object().Position());
    flying.SetActive(true);

    Sequence flight = Sequence::Start();
    flight.Append(TweenScale(flying, 0.5f, 0.5f)).Join(TweenPosition(flying, bar.Position(), 0.5f));
    flight.Call([this] {
        TweenAlpha(*collectBoxTrans, 0, 0.5f);
        // Leave may have closed the panel already, as it collects a waiting chest and exits at
        // once.
        if (Object().IsActiveInTree()) {
            VFXMgr::PlayGetResourceVFX(chapterChest->Object().Position(), SortingLayerDef::UI_EFFECT);
        }
    });
    flight.Append(TweenScale(bar, 1.2f, 0.2f)).Call([this] {
        collectBoxTrans->Object().SetActive(false);
        chapterChest->Refresh();
    });
    flight.Append(TweenScale(bar, 1, 0.3f));
}

// --- the cards

void Choice::EventChapterRewardSelectItemClick(ChapterRwardSelectItem& picked) {
    // A missing entry starts at 0, so picking two cards with the same id gives 2.
    ++ChapterModel::selectRewaredDict()[picked.Data()->id];
    OwnBoard::SaveSoon();
    if (picked.IsPaid()) {
        PayForPick(picked);
    } else {
        CountFreePick();
    }
    if (diamondBuyCount == kPaidPicks && getFreeRawaredCount == FREE_PICKS) OnContinueButtonClick();
}

void Choice::PayForPick(const ChapterRwardSelectItem& picked) {
    ++diamondBuyCount;
    OpenSettlement::Pay(picked.PaidPrice());
    for (const auto& card : rewardList) {
        // Only the paid cards still open get a new price, chosen by the index of the card just
        // bought.
        if (card->IsPaid() && !card->IsSelect()) card->RefreshDiamondText(picked.ConstValueTableIndex());
    }
}

void Choice::CountFreePick() {
    ++getFreeRawaredCount;
    ShowFreePicksLeft();
    if (getFreeRawaredCount < FREE_PICKS) return;
    for (const auto& card : rewardList) {
        if (!card->IsPaid() && !card->IsSelect()) card->FreeItemBackGrey();
    }
}

void Choice::ShowFreePicksLeft() {
    desText2->SetText(Format(L10NMgr::GetText(kFreePicksLeft), FREE_PICKS - getFreeRawaredCount, FREE_PICKS));
}

int Choice::FreePicksLeft() const {
    // Hiding the button ends the picking, so the answer is then 0 even if the counter is below
    // FREE_PICKS.
    return continueButton->Object().IsActive() ? FREE_PICKS - getFreeRawaredCount : 0;
}

// --- leaving

void Choice::OnContinueButtonClick() {
    for (const auto& card : rewardList) {
        // The number left is read anew for each card, because a click here uses up a pick and the
        // last one may end the picking through a nested call.
        if (FreePicksLeft() > 0 && !card->IsPaid() && !card->IsSelect()) card->OnItemButtonClick();
    }
    // the last pick in the loop above may already have run this function
    if (!continueButton->Object().IsActive()) return;
    for (const auto& card : rewardList) card->ClickContionButton();
    LeaveSoon();
    continueButton->Object().SetActive(false);
    clickExitButton->Object().SetActive(true);
}

/// Leaves after a few seconds, but waits while the shop is open.
void Choice::LeaveSoon() {
    // Starts itself again while the shop is open, so the check repeats every 3.5 seconds.
    leaving = Timer::AddDelayFunc(3.5f, {this, [this] { UIMgr::IsOpen("ShopUI") ? LeaveSoon() : Leave(); }});
}

void Choice::Leave() {
    // Do nothing if a new login has discarded the settlement in the meantime.
    if (isExit || ChapterModel::ChapterStatus() != ChapterState::ChapterEnd) return;
    // The exit button and the timer both lead here. Removing the timer first keeps a single one
    // pending if LeaveSoon starts it again.
    Timer::Remove(leaving);
    // While the game is reconnecting or being loaded again, stay in the settlement and try again later.
    if (LoginState::StatusWhenDisconnected != DisconnectStatus::NormalPlayGaming) return LeaveSoon();
    // Lets the event be raised only once after each InitData.
    isExit = true;
    Timer::Remove(collecting);
    EventCollectChapterBox();  // in case the player leaves before the timer has collected the chest
    Event_SelectRewardContinueButtonClick();
}
