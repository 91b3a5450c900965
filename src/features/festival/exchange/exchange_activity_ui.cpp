/*
 * Lets the player fulfil or drop the task of one notice board. `OnShow` copies the task into
 * `gameData`, and the refresh methods draw from this copy. The three actions close the window and
 * check the festival before they change anything: a deletion follows after a short delay, an
 * exchange after the items have flown to the board. The notice board and the items can disappear
 * in the meantime, so the delayed steps hold pooled references and test them first.
 */
#include "features/festival/exchange/exchange_activity_ui.h"

#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/player/unanswered/own_deed.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "features/festival/exchange/notice_boards.h"
#include "features/festival/monthly_activity_model.h"
#include "map/objects/map_object.h"
#include "map/saves/unfinished.h"
#include "ui/animations/anim_mgr.h"
#include "ui/dialogs/enough_gems.h"
#include "ui/notices/toast.h"
#include "ui/widgets/price_button.h"
#include "ui/windows/ui_mgr.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<ExchangeActivityUI>;

using Model = ExchangeActivityModel;

namespace {

constexpr int kFestivalIsOver = 31700016;
constexpr float kDeleteDelay = 0.1f;
constexpr Vec2 kNeedSize{130, 130}, kRewardSize{110, 110}, kRaritySize{55, 55};

void ShowItem(const std::vector<Ref<Image>>& images, int id, Vec2 size) {
    for (const auto& image : images)
        UIUtil::SetSpritePreserveAspectAndSize(*image, ComUtil::GetSprite(TextOf(id)), size);
}

void Describe(const CommonRewardData& item) {
    UIMgr::ShowUI("MapObjectMsgUI", item.rewardID);
}

/// Returns the items that have not been removed during the animation.
std::vector<MapObject*> StillThere(const std::vector<PooledRef<MapObject>>& items) {
    std::vector<MapObject*> objects;
    for (const auto& item : items) {
        if (item) objects.push_back(item.Get());
    }
    return objects;
}

}  // namespace

void ExchangeActivityUI::OnCreate() {
    deleteButton->clicked.Add(this, &ExchangeActivityUI::Delete);
    completeButton->clicked.Add(this, &ExchangeActivityUI::Complete);
    diamondButton->clicked.Add(this, &ExchangeActivityUI::Purchase);
    // These handlers read `gameData` at the time of the click, so they describe the task of the
    // latest `OnShow`.
    needItem->clicked.Add({this, [this] { Describe(gameData.NeedItem); }});
    rewardItem->clicked.Add({this, [this] { Describe(gameData.Reward[0]); }});
    rewardScore->clicked.Add({this, [this] { Describe(gameData.Reward[1]); }});
    Model::Event_OnExchangeActivityCurrentCountChanged.Add(this, &ExchangeActivityUI::RefreshCount);
}

void ExchangeActivityUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // The type must match exactly. A plain `MapObject*` in `param1` would throw
    // `std::bad_any_cast`.
    activityItem = std::any_cast<Ref<MapObject>>(param1);
    IsPlaying = false;
    const auto* task = Model::GetExchangeActivityData(ExchangeItem::Of(*activityItem).ExchangeActivityItemID());
    if (!task) return Hide();
    gameData = *task;
    RefreshRewards();
    RefreshCount();
}

void ExchangeActivityUI::RefreshRewards() {
    const auto& [prize, score] = gameData.Reward;
    ShowItem(needIconArray, gameData.NeedItem.rewardID, kNeedSize);
    ShowItem(rewardIconArray, prize.rewardID, kRewardSize);
    rewardCount->SetText(Format("x{0}", prize.rewardCount));
    const auto rarity = GlobalVariable::GetMapobjectQualityIcon(ComUtil::GetRarityID(prize.rewardID));
    UIUtil::SetSpritePreserveAspectAndSize(*rewardRarity, rarity, kRaritySize);
    ShowItem(scoreIconArray, score.rewardID, kRewardSize);
    scoreCount->SetText(Format("x{0}", score.rewardCount));
}

void ExchangeActivityUI::RefreshCount() {
    // The model's event can arrive before the first `OnShow` has filled `gameData`. There is
    // nothing to count then.
    if (!gameData.TableData) return;
    const int count = gameData.CurrentCount(), need = gameData.NeedItem.rewardCount;
    const bool isShort = count < need;
    needCount->SetText(Format(isShort ? "<color=bad>{0}</color>/{1}" : "{0}/{1}", count, need));
    // Exactly one of the two buttons is visible. With 2 of 3 items it is the gem button, with 3 of
    // 3 the complete button.
    completeButton->Object().SetActive(!isShort);
    diamondButton->Object().SetActive(isShort);
    diamondButton->Show(DMDataID::Gem, gameData.NeedDiamond());
}

bool ExchangeActivityUI::HideAndCheckFestival() {
    Hide();
    // `activityItem` tests false when the notice board has been removed while the window was open,
    // for instance by its delete timer.
    if (MonthlyActivityModel::GetState(MonthlyActivityType::Exchange) && activityItem) return true;
    ShowToast(kFestivalIsOver);
    return false;
}

void ExchangeActivityUI::Delete() {
    if (!HideAndCheckFestival()) return;
    // Changes made by the game itself might not be saved, so make the delayed deletion count as the player's own.
    OwnDeed::TakeHold();
    // The callback captures its own reference to the notice board, since the window may show
    // another one when the delay ends.
    Unfinished::Add(Sequence::Start().Wait(kDeleteDelay).OnComplete([noticeBoard = activityItem] {
        if (noticeBoard) Model::DeleteExchangeActivityTask(*noticeBoard);
    }));
}

void ExchangeActivityUI::Complete() {
    if (IsPlaying) return;
    // Count again, because items may have left the board since the last refresh. If too few
    // remain, the redraw offers the gem button instead.
    if (gameData.CurrentCount() < gameData.NeedItem.rewardCount) return RefreshCount();
    if (HideAndCheckFestival()) HandOver(false);
}

void ExchangeActivityUI::Purchase() {
    if (IsPlaying) return;
    // The gems are checked first, so the window stays open if the player has too few.
    if (HasGemsOrSaysSo(gameData.NeedDiamond()) && HideAndCheckFestival()) HandOver(true);
}

void ExchangeActivityUI::HandOver(bool purchase) {
    // Changes made by the game itself might not be saved, so make the exchange after the animation count as the
    // player's own.
    OwnDeed::TakeHold();
    const std::vector<MapObject*> items = Model::GetRemoveList(*activityItem);
    // Without any item on the board there is nothing to animate, so the exchange, paid entirely in
    // gems, is completed at once.
    if (purchase && items.empty()) return Model::CompleteExchangeActivityTask(*activityItem, items, purchase);
    // `IsPlaying` stops `Complete` and `Purchase` in this window. The shared `PlayingAnimation`
    // keeps a tap on a notice board from opening the window again.
    IsPlaying = Model::PlayingAnimation = true;
    // Raw pointers could not tell after the animation whether an item still exists, so keep pooled
    // references for `StillThere`.
    const std::vector<PooledRef<MapObject>> flying(items.begin(), items.end());
    AnimMgr::PlayExchangeActivityItemAnimation(
        *activityItem, items, [this, noticeBoard = activityItem, flying, purchase] {
            // Clear both flags even if the notice board is gone. If `PlayingAnimation` stayed
            // true, no notice board could be opened any more.
            IsPlaying = Model::PlayingAnimation = false;
            if (noticeBoard) Model::CompleteExchangeActivityTask(*noticeBoard, StillThere(flying), purchase);
        });
}
