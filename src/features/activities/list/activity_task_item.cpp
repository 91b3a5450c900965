#include "features/activities/list/activity_task_item.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "core/time/seconds_left.h"
#include "engine/assets/style.h"
#include "engine/motion/lasting.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/island_offers.h"
#include "protocol/messages.h"

template class RegisterClass<ActivityTaskItem>;

using namespace GameProto;

namespace {

constexpr int kRedeemName = 32200001, kBindMobileName = 27800087, kPersonalOfferName = 28700043;
constexpr int kFirstHotTemplate = 150, kLastHotTemplate = 199;
constexpr int kEndsSoonSeconds = 4 * 3600;

constexpr std::pair<ACTIVITY_TYPE, std::string_view> kBackgrounds[] = {
    {ACTIVITY_BUY_MONSTER, "biological_reward"},
    {ACTIVITY_BUY_RECHARGE_AREA, "recharge_panel"},
    {ACTIVITY_PRIZE_POOL, "prize_pool_panel"},
    {ACTIVITY_SELL_PACKAGED_MONSTER, "item_reward_panel"},
    {ACTIVITY_AD_GAMES, "built_in_game_special_purpose"},
};

std::string NameOf(const ActivityTaskData& activity) {
    const Activity_base_data& record = activity.Data();
    const ACTIVITY_TYPE type = record.activity_type();
    if (type == ACTIVITY_OUTSIDE) return L10NMgr::GetText(kRedeemName);
    if (type == ACTIVITY_MAIL) return L10NMgr::GetText(kBindMobileName);
    if (type == ACTIVITY_DIAMOND_EXCHANGE && !record.has_any_data()) return L10NMgr::GetText(kPersonalOfferName);
    if (type == ACTIVITY_DAVIDIV && !IslandOffers::CheckIsMsStrenghtAndLingShiActivity(record)) {
        if (const auto row = TableDataMgr::GetSinglePurchaseData(activity.OnlyId()))
            return L10NMgr::GetText(row->productName);
    }
    return ActivityTaskUIModel::GetString(activity)[0];
}

std::string_view BackgroundOf(const ActivityTaskData& activity) {
    const Activity_base_data& record = activity.Data();
    if (record.activity_type() == ACTIVITY_DAVIDIV) {
        return IslandOffers::CheckIsMsStrenghtAndLingShiActivity(record) ? "davidiv_strenght_panel" : "davidiv_panel";
    }
    if (activity.template_id >= kFirstHotTemplate) return "new_monster_panel";
    for (const auto& [type, picture] : kBackgrounds) {
        if (type == record.activity_type()) return picture;
    }
    return "purchase_panel";
}

}  // namespace

void ActivityTaskItem::Created() {
    MakeLasting(TweenScale(*hotMark, 1.1f, 0.5f).SetLoops(-1, LoopType::Yoyo));
}

void ActivityTaskItem::SetData(const std::shared_ptr<ActivityTaskData>& activity) {
    data = activity;
    activityNameText->SetText(NameOf(*data));
    hotMark->SetActive(data->template_id >= kFirstHotTemplate && data->template_id <= kLastHotTemplate);
    redDotImage->SetActive(data->ShowReDot());
    choiceButtonImage->SetPicture(UISpriteAtlasMgr::LoadSprite(BackgroundOf(*data), "AllActivity"));
    choiceButtonImage->SetNativeSize();
    shownSeconds = -1;
    RefreshTime();
}

int ActivityTaskItem::ActivityTime() const {
    return data ? SecondsLeftOn(data->activtyLifeTimer) : 0;
}

void ActivityTaskItem::RefreshTime() {
    if (!data) return;
    const int seconds = data->Data().activity_type() == ACTIVITY_SHARE ? 0 : ActivityTime();
    if (std::exchange(shownSeconds, seconds) == seconds) return;
    timeBGImage->SetActive(seconds > 0);
    timeText->SetText(GlobalVariable::GetMSUITimeStr(static_cast<float>(seconds)));
    timeText->SetColor(seconds < kEndsSoonSeconds ? StyleSheet::GetColor(endSoonColor) : normolColor);
}

void ActivityTaskItem::SetIsSelect(bool selected) {
    isSelect = selected;
    choiceImage->Object().SetActive(selected);
}

void ActivityTaskItem::PlayChoiceAnimation() {
    constexpr float kSeconds = 0.3f, kArrowDelay = 0.2f;
    constexpr Color kOpaque{1, 1, 1, 1};
    Rectangle& arrow = *arrowImage->Object().GetRectangle();
    KillTweens(arrow);
    for (const auto& image : {choiceImage, arrowImage}) {
        KillTweens(*image);
        image->SetColor(ComUtil::Color_A);
    }
    TweenColor(*choiceImage, kOpaque, kSeconds);
    TweenColor(*arrowImage, kOpaque, kSeconds).SetDelay(kArrowDelay);
    arrow.SetAnchoredPosition({65, -1.5f});
    TweenAnchored(arrow, Axis::X, 140, kSeconds).SetDelay(kArrowDelay);
}
