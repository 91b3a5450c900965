/*
 * Fills the small views of the sign-in calendar: day tabs, paid packages and the rewards on the
 * progress bar. The page hands them data through `SetData` or `Init`, and they draw themselves
 * from it and from the state of `YearAttendanceModel`. Clicks go three ways: a tab reports to the
 * page, a package starts a purchase in the model, and a progress reward opens a window with its
 * details. The data must be set before a click can be handled.
 */
#include "features/anniversary/calendar/year_attendance_items.h"

#include "assets/sprites/skin_looks.h"
#include "config/rows/monster_rows.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/activities/activity_goods.h"
#include "features/anniversary/calendar/year_attendance_model.h"
#include "map/creatures/looks/creature_display.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/notices/toast.h"
#include "ui/rewards/reward_row.h"
#include "ui/widgets/red_dot_component.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<YearAttendanceTag>;
template class RegisterClass<YearAttendanceRewardArrayItem>;
template class RegisterClass<YearAttendancePrograssRewardItem>;
template class RegisterClass<YearDecorate>;

namespace {

constexpr int kDayText = 35300001, kLockedText = 35300005;

/// Returns the name of the glow animation for this rarity, or an empty text if it has no glow.
std::string_view GlowOf(int rarity) {
    // Rarity 5 gives "idle3", and 8 or more gives the empty text, on which `Init` hides the
    // skeleton.
    if (rarity < 6) return "idle3";
    if (rarity == 6) return "idle";
    return rarity == 7 ? "idle2" : "";
}

}  // namespace

// --- a tab

void YearAttendanceTag::Created() {
    button->clicked.Add(this, &YearAttendanceTag::OnButtonClick);
}

void YearAttendanceTag::SetData(std::shared_ptr<YearAttendanceTagData> newData) {
    // The page sets the data again at each opening. Leaving here for the same data avoids
    // registering the red dot twice on one event. Different data must not be null, because
    // `RegisterRedEvent` reads through it.
    if (newData == data) return;
    data = std::move(newData);
    RegisterRedEvent();
}

void YearAttendanceTag::RegisterRedEvent() {
    redDot->RegisterEvent(0, data->Event_RedDotChange);
}

int YearAttendanceTag::DayIndex() const {
    return data->data->dayIndex;
}

void YearAttendanceTag::RefreshContent(bool isChosen) {
    image->SetPicture(ComUtil::GetSprite(isChosen ? Tab_Inactive_Name : Tab_Active_Name));
    // If today has index 2, the tabs 0 to 2 are unlocked and tab 3 is still locked.
    const bool isToCome = DayIndex() > YearAttendanceModel::dayIndex();
    lockedMark->SetActive(isToCome);
    unlockedMark->SetActive(!isToCome);
    text->SetText(Format(L10NMgr::GetText(kDayText), DayIndex() + 1));
}

void YearAttendanceTag::OnButtonClick() {
    if (DayIndex() <= YearAttendanceModel::dayIndex()) Event_TagClick(*this);
}

// --- a package

void YearAttendanceRewardArrayItem::Created() {
    button->clicked.Add(this, &YearAttendanceRewardArrayItem::OnButtonClick);
}

void YearAttendanceRewardArrayItem::Init(std::shared_ptr<YearAttendanceSingleData> package, Expression expression) {
    data = std::move(package);
    showExpression = expression;
    // A null package hides the whole cell, and the method ends before anything reads `data`.
    Object().SetActive(data != nullptr);
    if (!data) return;
    button->Object().SetActive(!data->receiveState);
    soldOutButton->SetActive(data->receiveState);

    const ConfProto::Sign_In_Reward_Item& item = *data->purchaseData;
    std::vector<CommonRewardData> dataList = ActivityGoods::From(item.rewards());
    dataList.emplace_back(static_cast<int>(DMDataID::VIPExp), static_cast<int>(item.vip_exp()));
    // The first row takes the extra reward when the number is odd: 5 rewards are split into 3 and
    // 2. The list has at least the VIP points, so the first row is not empty.
    const auto middle = dataList.begin() + (std::ssize(dataList) + 1) / 2;
    firstRow->Show(std::vector(dataList.begin(), middle));
    secondRow->Show(std::vector(middle, dataList.end()));

    const bool isBuyable = expression == Expression::Buyable;
    buttonImage->SetMaterial(isBuyable ? nullptr : GlobalVariable::GetGreyMaterial());
    // `RefreshPackages` may switch this mask off again on a day without a sign-in, so it has to do
    // that after `Init`.
    maskImage->SetActive(!isBuyable);
    const auto product = TableDataMgr::GetSingleProductIdData(static_cast<int>(item.recharge_code()));
    buttonText->SetText(product && expression != Expression::Secret ? L10NMgr::GetText(product->priceText) : "???");
}

void YearAttendanceRewardArrayItem::OnButtonClick() {
    if (showExpression != Expression::Buyable) {
        ShowToast(kLockedText);
    } else if (data->receiveState) {
        // The button is hidden for a bought package, but the cell can lag behind. Buying the
        // second package sets `receiveState` at once, while the page waits for the unlock
        // animation before it refreshes.
        AnimMgr::PlayThirdLevelTip("已经购买");
    } else {
        YearAttendanceModel::StartPur(data);
    }
}

// --- a reward on the progress bar

void YearAttendancePrograssRewardItem::Created() {
    button->clicked.Add(this, &YearAttendancePrograssRewardItem::OnButtonClick);
}

void YearAttendancePrograssRewardItem::Init(int id, int progress) {
    rewardId = id;
    prograssText->SetText(TextOf(progress));
    // The mask marks a reward as reached: with 4 packages bought, the rewards at 3 and 4 are
    // covered and the one at 6 is not.
    mask->SetActive(YearAttendanceModel::RewardReceiveProgress().first >= progress);
    const auto skin = TableDataMgr::GetSingleMonsterSkinData(id);
    normalView->SetActive(!skin);
    avatarView->SetActive(skin != nullptr);
    // An id without skin data is an item and needs just its icon. The lines below rely on `skin`
    // not being null.
    if (!skin) return icon->SetPicture(ComUtil::GetSprite(TextOf(id)));

    iconImage->SetPicture(SkinPicture(skin->monsterType * 100 + 2, id));
    const std::string_view glow = GlowOf(ComUtil::GetRarityID(id));
    skeleton->Object().SetActive(!glow.empty());
    if (!glow.empty()) skeleton->Play(0, glow, true);
}

void YearAttendancePrograssRewardItem::OnButtonClick() {
    // Uses the same lookup as `Init`, so the window matches the view that is shown.
    if (const auto skin = TableDataMgr::GetSingleMonsterSkinData(rewardId)) {
        UIMgr::ShowUI("GetNewMonsterSkinUI", skin);
    } else {
        UIMgr::ShowUI("MapObjectMsgUI", rewardId);
    }
}

void YearDecorate::Created() {
    Object().SetActive(false);
}
