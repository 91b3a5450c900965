/*
 * Draws the current package with up to two rewards, a price and a countdown, and runs the
 * purchase. Each time the window is shown, it reads the package from the model again instead of
 * keeping a pointer, because the package can expire or be replaced at any moment. A click on the
 * price sends one request; a successful reply grants the goods, clears the model and opens the
 * reward window. Confirming that window closes this one.
 */
#include "features/shop/limited_time_package_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/unanswered/reserved.h"
#include "core/scene/show_object_data.h"
#include "core/text/l10n_mgr.h"
#include "core/time/seconds_left.h"
#include "core/time/time_util.h"
#include "engine/draw/picture.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/shop/limited_time_package_model.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/reports/data_convert.h"
#include "net/requests/overtaken.h"
#include "protocol/messages.h"
#include "storage/map_object_game_data.h"
#include "ui/animations/anim_mgr.h"
#include "ui/dialogs/enough_gems.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/widgets/countdown_label.h"
#include "ui/widgets/price_button.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_mgr.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<LimitedTimePackageUICtrl>;

using Model = LimitedTimePackageModel;

namespace {

constexpr int kTimeLeft = 28700038;
constexpr SelfEvent kReceived[] = {SelfEvent::LimitedPackage_Received_1, SelfEvent::LimitedPackage_Received_2,
                                   SelfEvent::LimitedPackage_Received_3};

// Converts the ball to a map object record and gives it an id calculated from the ball before
// handing it to TrophyBallMgr.
void PlaceBall(const GameProto::Map_object_data& ball) {
    const auto record = DataConvert::ToMapObjectGameData(ball, 0, 0);
    record->id = DataConvert::CalculateTrophyBallID(ball);
    TrophyBallMgr::SendHome(record);
}

}  // namespace

void LimitedTimePackageUICtrl::OnCreate() {
    // The model raises this event whether or not the window is open, hence the check before Hide.
    Model::Event_EndOfCountdown.Add({this, [this] {
                                         if (Object().IsActive()) Hide();
                                     }});
    PlayerModel::Data().Event_DiamondChange.Add({this, [this](int) { RefreshPrice(); }});
    exchangeButton->clicked.Add(this, &LimitedTimePackageUICtrl::Exchange);
    itemButton_1->clicked.Add([this] { DescribeReward(0); });
    itemButton_2->clicked.Add([this] { DescribeReward(1); });
    remainingTime->SetWording([](int seconds) {
        return L10NMgr::GetText(kTimeLeft) + TimeUtil::ConvertSecondsToDateTimeString(seconds, false);
    });
}

void LimitedTimePackageUICtrl::OnShow() {
    UIBase::OnShow();
    RefreshUI();
}

void LimitedTimePackageUICtrl::RefreshUI() {
    // Showing the window again ends the state left by an earlier purchase, so Exchange accepts
    // clicks again.
    playing = false;
    const LimitedTimePackageData* package = Model::CurrentData();
    remainingTime->Object().SetActive(package != nullptr);
    // Without a package only the countdown is hidden. Everything below reads the package and has
    // to be skipped.
    if (!package) return;
    const auto& rewards = package->RewardList;
    itemButton_1->Object().SetActive(!rewards.empty());
    // The window has two places: one reward leaves the second button hidden, and a third reward
    // would not be drawn.
    itemButton_2->Object().SetActive(rewards.size() > 1);
    if (!rewards.empty()) {
        itemImage_1->SetPicture(ComUtil::GetSprite(TextOf(rewards[0].rewardID)));
        itemDes_1->SetText(ComUtil::GetNameForId(rewards[0].rewardID));
        itemCount_1->SetText(Format("x{0}", rewards[0].rewardCount));
    }
    if (rewards.size() > 1) RefreshObject(rewards[1]);
    RefreshPrice();
    // Looks up the package on each call instead of capturing it, because the label can outlive the
    // package. Once the package is gone, the result is 0.
    remainingTime->Follow([] { return Model::CurrentData() ? SecondsLeftOn(Model::CurrentData()->TimerID()) : 0; });
    StartMotions();
    VFXMgr::PlayShowLimtedPackageVFX(Object().Position() + Vec3(0, -2.1f, 0));
}

// Fills the second place, which also shows level and rarity from the map object table. A reward
// without a row there gets empty texts and no rarity image, but keeps its icon and count.
void LimitedTimePackageUICtrl::RefreshObject(const CommonRewardData& reward) {
    for (const auto& image : {itemImage_2, itemMask_2})
        UIUtil::SetSpritePreserveAspectAndSize(*image, ComUtil::GetSprite(TextOf(reward.rewardID)), {180, 180});
    itemCount_2->SetText(Format("x{0}", reward.rewardCount));
    const auto row = TableDataMgr::GetSingleMapObjectData(reward.rewardID);
    itemDes_2->SetText(row ? L10NMgr::GetText(row->name) : "");
    level->SetText(row ? Format("Lv.{0}", row->level) : "");
    rarityImage->SetEnabled(row != nullptr);
    if (row) rarityImage->SetPicture(GlobalVariable::GetMapobjectQualityIcon(row->rarity));
}

// Also runs on every gem change, when there may be no package, so it checks for one itself.
void LimitedTimePackageUICtrl::RefreshPrice() {
    if (Model::CurrentData()) exchangeButton->Show(DMDataID::Gem, Model::CurrentData()->NeedDiamond());
}

// Runs on each refresh, so it starts only the motions that aren't playing; otherwise they would
// pile up or jump back. The light makes a full turn in 7.5 seconds, which is 48 degrees per
// second.
void LimitedTimePackageUICtrl::StartMotions() {
    if (!rotateTween.IsPlaying()) {
        // Clears leftover tweens and the old angle first, so that the turn starts from zero.
        KillTweens(*rotateLight);
        rotateLight->SetLocalAngles({});
        rotateTween =
            TweenAngles(*rotateLight, {0, 0, 360}, 7.5f, RotateMode::FastBeyond360).SetEase(Ease::Linear).SetLoops(-1);
    }
    if (!hourglassTween.IsPlaying())
        hourglassTween = AnimMgr::PlayHourglassAnimation(*hourglassIcon_1, *hourglassIcon_2);
}

// Checks the package and index at the time of the click, since the offer may have changed after
// the buttons were drawn.
void LimitedTimePackageUICtrl::DescribeReward(std::size_t index) {
    const LimitedTimePackageData* package = Model::CurrentData();
    if (package && index < package->RewardList.size())
        UIMgr::ShowUI("MapObjectMsgUI", package->RewardList[index].rewardID);
}

void LimitedTimePackageUICtrl::Exchange() {
    const LimitedTimePackageData* package = Model::CurrentData();
    // Stops a second purchase while a request is waiting or while the bought items are shown.
    if (playing || exchange.IsWaiting() || !package) return;
    if (!HasGemsOrSaysSo(package->NeedDiamond())) return;
    GameProto::Exchange_limited_time_package_request request;
    request.set_id(package->ID());
    // Capture the id, because the package may have expired when the reply arrives.
    const auto bought = [this, id = package->ID()](const auto& answer) {
        // Without an answer nothing is granted and the offer stays as it is.
        if (!answer) return;
        // The server refuses a package that has expired, so load the current one.
        if (answer->status() != GameProto::GAME_COMMON_STATUS_SUCCESS) {
            return SayThatItHasChanged(&Model::LoadGameDataFromServer);
        }
        Deliver(*answer, id);
    };
    exchange.Send(CmdProto::ActivityCmdBuyLimitedTimePackage, request,
                  Paying(DMDataID::Gem, package->NeedDiamond(), bought));
}

// Applies each reward to the player's data and collects one line per item for the reward window.
// The contents of the ball join the same list, while the ball itself goes to the map through
// PlaceBall.
void LimitedTimePackageUICtrl::Deliver(const GameProto::Exchange_limited_time_package_response& goods, int packageId) {
    std::vector<ShowObjectData> lines;
    for (const auto& item : goods.reward_item()) {
        const CommonRewardData reward(item);
        ComUtil::ChangeDirectModificationData(reward.rewardID, reward.rewardCount);
        lines.emplace_back(item);
    }
    // An empty ball is skipped, so neither lines nor a map object are made for it.
    if (goods.floating().include_objects_size() > 0) {
        std::ranges::copy(DataConvert::GetShowDataFromTrophyBall(goods.floating()), std::back_inserter(lines));
        PlaceBall(goods.floating());
    }
    // Ids 1 to 3 map to entries 0 to 2. A package with another id is delivered but not counted.
    if (packageId >= 1 && packageId <= std::ssize(kReceived)) TDGAModel::UserDefineEvent(kReceived[packageId - 1], "");
    // Destroys the package, so nothing after this line may use a pointer to it.
    Model::ExchangePackage();
    remainingTime->Object().SetActive(false);
    // Set before the reward window opens, so that this line can't undo the reset in the callback.
    playing = true;
    const auto confirmed = [this] {
        playing = false;
        // The window may have been closed while the items were shown.
        if (Object().IsActive()) Hide();
    };
    CommonObjectMgr::GetObjectCtrl()->ShowUI(std::move(lines), confirmed, false, GetObjectUIType::None);
}
