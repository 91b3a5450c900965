/*
 * Shows a list of activities with the page of the selected one beside it. `Created` connects the
 * rows, the buy button and the model's events, and `Init` then chooses which list to show and what
 * to select. A selection goes through `Select`, which stores the chosen activity, redraws the rows
 * and calls `ShowOneActivity`. That opens a page of its own for the types in `kPages` and fills
 * the shared package page for the others. The lists belong to the model, so each handler reads
 * them again and finds activities by id.
 */
#include "features/activities/activity_task_ui.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/dm_data_id.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "core/time/seconds_left.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/activities/activity_goods.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/island_offers.h"
#include "features/activities/list/offer_parts.h"
#include "features/activities/redeem_activity_ui.h"
#include "map/board/map_mgr.h"
#include "protocol/messages.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/widgets/countdown_label.h"

template class RegisterClass<ActivityTaskUI>;

using namespace GameProto;
using Model = ActivityTaskUIModel;

namespace {

constexpr int kTimeLeftText = 22600003;
constexpr float kFadeSeconds = 0.2f;
constexpr float kBesideArea = 300;  ///< x position of the rewards if the page also shows the picture of an area
constexpr std::string_view kOfferBackground = "activity_small_bg", kPlainBackground = "activity_small_bg2";

/// The types of activities with a page of their own, which is an `ActivityPage`. The others are packages.
constexpr struct PageOfType {
    // `type` is the search key. `layout` names both the page to place and the child of
    // `detailRoom` under which it is looked for the next time.
    ACTIVITY_TYPE type;
    std::string_view layout, background;
} kPages[] = {
    {ACTIVITY_MAIL, "BindMobileActivityUI", kPlainBackground},
    {ACTIVITY_OUTSIDE, "RedeemActivityUI", kPlainBackground},
    {ACTIVITY_PRIZE_POOL, "RewardPoolActivityUI", kOfferBackground},
    {ACTIVITY_DIAMOND_EXCHANGE, "DiamondExchangeActivityUI", kPlainBackground},
    {ACTIVITY_BASIC_DATA_EXCHANGE, "BasicExchangeActivityUI", kPlainBackground},
    {ACTIVITY_EVOLVE_MONSTER, "HighPurificationActivityPage", kPlainBackground},
    {ACTIVITY_AD_GAMES, "HitBrickActivityPage", "built_in_game_special_purpose_background"},
    {ACTIVITY_DAVIDIV, "MSActivityUI", "ms_activity_bg2"},
};

// For these types `ShowPackage` turns the record's reward list into cells. An area or a monthly
// card is sold too, but its reward list is not shown.
bool HoldsItems(ACTIVITY_TYPE type) {
    return type == ACTIVITY_BUY_ITEM || type == ACTIVITY_BUY_MONSTER || type == ACTIVITY_SELL_PACKAGED_MONSTER ||
           type == ACTIVITY_HAPPINESS;
}

bool IsPackage(ACTIVITY_TYPE type) {
    return HoldsItems(type) || type == ACTIVITY_BUY_MONTHLY_CARD || type == ACTIVITY_BUY_RECHARGE_AREA;
}

// Decides both whether the button is enabled and whether a tap on it counts. The area and the
// prize pool have rules of their own and must be tested before the general limit, which would
// refuse a prize pool because it is not a package.
bool CanBuy(const Activity_base_data& record) {
    const ACTIVITY_TYPE type = record.activity_type();
    // despite its name, `IsUnlockHighEndArea` is true while the area is still closed
    if (type == ACTIVITY_BUY_RECHARGE_AREA) return MapMgr::IsUnlockHighEndArea(static_cast<int>(record.step_id()));
    if (type == ACTIVITY_PRIZE_POOL) return record.prize_pool_data().finish_count() != 0;
    // A maximum of 0 means no limit and needs its own test, since 0 < 0 would refuse the purchase.
    // With a maximum of 3, a count of 2 can still buy and a count of 3 cannot.
    const bool hasNoLimit = record.max_count() == 0;
    return IsPackage(type) && (hasNoLimit || record.count() < record.max_count());
}

}  // namespace

void ActivityTaskUI::Created() {
    BindableComponent::Created();
    Instance = this;
    rechargeButton->clicked.Add(this, &ActivityTaskUI::OnRechargeButtonClick);
    rechargeTimeText->SetWording([](int seconds) {
        return Format(L10NMgr::GetText(kTimeLeftText), GlobalVariable::GetMSUITimeStr(static_cast<float>(seconds)));
    });
    // Selection is decided by comparing pointers, not ids. `currentChoiceData` must therefore hold
    // the object from the current list before the rows are drawn, or no row appears selected.
    rows.Bind(*activityList, [this](ActivityTaskItem& row, const Activity& activity) {
        row.SetData(activity);
        row.SetIsSelect(activity == currentChoiceData);
    });
    rows.OnClick(&ActivityTaskItem::choiceButton,
                 [this](const Activity& tapped) { Event_ActivityTaskChoiceButtonClick(tapped); });
    // Running out of time and being stopped have the same result here, so both events share one
    // handler.
    Model::Event_OneActivityDataChange.Add(this, &ActivityTaskUI::OnActivityChanged);
    Model::Event_OneActivityTimeOver.Add(this, &ActivityTaskUI::OnActivityGone);
    Model::Event_StopActivity.Add(this, &ActivityTaskUI::OnActivityGone);
    Model::Event_ActivitiesReplaced.Add(this, &ActivityTaskUI::OnActivitiesReplaced);
}

// The two fields are stored first because `RefreshList` and `ReselectOneActivity` read them.
void ActivityTaskUI::Init(bool onlyShowMs, const Activity& preselected) {
    davidivData = preselected;
    onlyShowMS = onlyShowMs;
    // Cleared before the event is raised, so a handler that reads the flag finds it already false.
    Model::HaveActivity = false;
    Model::Event_RefreshMianUIRedDot();
    // Must come before the selection, or the offer of an area that is already open could be
    // selected.
    Model::CheckRechargeArea();
    ReselectOneActivity();
}

// --- the list

const std::vector<ActivityTaskUI::Activity>& ActivityTaskUI::RefreshList() const {
    // Returns the model's own vector by reference. An index into it holds only until the model
    // next changes the list.
    return onlyShowMS ? IslandOffers::allMSActivityData : Model::untimedActivityData;
}

// Gives -1 if the id is not in the list, which `Select` accepts as "select nothing".
int ActivityTaskUI::IndexOf(int onlyId) const {
    const auto found = std::ranges::find(RefreshList(), onlyId, &ActivityTaskData::OnlyId);
    return found == RefreshList().end() ? -1 : static_cast<int>(found - RefreshList().begin());
}

// An index outside the list, such as -1 or 0 in an empty list, selects nothing: the rows still
// show but the page stays hidden. The choice is set before `rows.Show`, because drawing a row
// compares it with the choice.
void ActivityTaskUI::Select(int index) {
    const auto& list = RefreshList();
    currentChoiceData = index >= 0 && index < std::ssize(list) ? list[static_cast<std::size_t>(index)] : nullptr;
    noActivity->SetActive(list.empty());
    activityOpen->SetActive(!list.empty());
    rows.Show(list);
    ShowOneActivity();
}

// If the island's offer is not in the list, the index is -1 and nothing is selected, while the
// list scrolls to its top. Without a preselected offer the first row is taken.
void ActivityTaskUI::ReselectOneActivity() {
    const int index = onlyShowMS && davidivData ? IndexOf(davidivData->OnlyId()) : 0;
    Select(index);
    rows.ScrollTo(std::max(index, 0));
}

void ActivityTaskUI::Event_ActivityTaskChoiceButtonClick(const Activity& activity) {
    activity->SetShowReDot(false);
    // The id is remembered so that the next full refresh, which creates new objects, leaves the
    // dot off. The count keeps the id from being stored twice.
    if (std::ranges::count(Model::redDotList, activity->OnlyId()) == 0) Model::redDotList.push_back(activity->OnlyId());
    // A tap on the selected row only redraws the rows to remove the dot. The page is neither
    // rebuilt nor faded in again.
    if (activity == currentChoiceData) return rows.Refresh();
    Select(IndexOf(activity->OnlyId()));
    // Runs after `Select`, when the rows already know the new choice, so the animation plays on
    // the newly selected row.
    for (ActivityTaskItem* row : activityList->Object().GetAllBelow<ActivityTaskItem>()) {
        if (row->IsSelect()) row->PlayChoiceAnimation();
    }
    FadeIn();
}

// Unlike a tap, this leaves the red dot as it is. With an unknown id the current selection stays.
void ActivityTaskUI::ShowActivity(int activityId) {
    const int index = IndexOf(activityId);
    if (index < 0) return Debug::Log("指定的活动Id不存在，将显示默认活动界面");
    Select(index);
    rows.ScrollTo(index);
    FadeIn();
}

// The handlers below do nothing while the list is hidden, because the next `Init` updates it anyway.

void ActivityTaskUI::OnActivityGone(int, ActivityUIType list) {
    // Resident activities are not in either list shown here.
    if (list != ActivityUIType::UNTIMED || !Object().IsActiveInTree()) return;
    // On the island, the window is opened for one of the offers. If that offer is gone, select the first of the others.
    if (davidivData && IndexOf(davidivData->OnlyId()) < 0) davidivData = nullptr;
    ReselectOneActivity();
}

void ActivityTaskUI::OnActivityChanged(int onlyId, ActivityUIType list) {
    if (list != ActivityUIType::UNTIMED || !currentChoiceData || !Object().IsActiveInTree()) return;
    // Every change redraws the rows, but the page is rebuilt only if it shows the changed
    // activity.
    rows.Show(RefreshList());
    if (onlyId == currentChoiceData->OnlyId()) ShowOneActivity();
}

void ActivityTaskUI::OnActivitiesReplaced() {
    if (!Object().IsActiveInTree()) return;
    // The old object is still alive because this class shares its ownership, so its id can be read
    // and used to find its successor in the new list.
    const int index = currentChoiceData ? IndexOf(currentChoiceData->OnlyId()) : -1;
    if (index < 0) return OnActivityGone(0, ActivityUIType::UNTIMED);
    // Needed even though the id is the same, since the new object carries the new record and
    // timers.
    Select(index);
}

// --- the page

void ActivityTaskUI::HideLeftUIAll() {
    // Pages are hidden, not destroyed, so `ShowOneActivity` can use them again.
    activityPanel->Object().SetActive(false);
    notExpanded->SetActive(false);
    for (SceneObject* page : detailRoom->Children()) page->SetActive(false);
}

void ActivityTaskUI::ShowOneActivity() {
    HideLeftUIAll();
    // This copy keeps the activity alive even if the page's `Init` leads to another selection.
    const Activity activity = currentChoiceData;
    if (!activity) return;
    activityPanel->Object().SetActive(true);
    const auto* kind = std::ranges::find(kPages, activity->Data().activity_type(), &PageOfType::type);
    if (kind == std::end(kPages)) return ShowPackage();
    activityPanel->SetPicture(UISpriteAtlasMgr::LoadSprite(kind->background, "AllActivity"));
    // A page is placed when its type is first shown and found by name afterwards.
    SceneObject* page = detailRoom->Child(kind->layout);
    if (!page) page = PlaceActivityPage(kind->layout, *detailRoom);
    if (!page) return;
    page->SetActive(true);
    page->Get<ActivityPage>()->Init(activity);
}

/// Shows a package for real money. Activities that sell nothing use the same page without the buy button.
void ActivityTaskUI::ShowPackage() {
    // `ShowOneActivity` has already ruled out an empty choice.
    const Activity_base_data& record = currentChoiceData->Data();
    const ACTIVITY_TYPE type = record.activity_type();
    activityPanel->SetPicture(UISpriteAtlasMgr::LoadSprite(kOfferBackground, "AllActivity"));
    notExpanded->SetActive(true);
    const auto [name, description] = Model::GetString(*currentChoiceData);
    activityTitle->SetText(name);
    activityDes->SetText(description);
    // A discount of 0.3 becomes 30 and reads "30%". With no discount, `ActivationButton` hides the
    // badge.
    discountedPricesText->SetText(Format("{0}%", std::lround(record.discount() * 100)));
    rechargeButton->Object().SetActive(IsPackage(type));
    rechargeButton->caption->SetText(ActivityGoods::PriceText(ActivityGoods::ProductOf(record.recharge_code())));
    rechargeProgressText->SetText(Format("{0}/{1}", record.count(), record.max_count()));
    // A counter such as "2/5" says something only if more than one purchase is allowed, so it is
    // hidden for a maximum of 0 or 1.
    rechargeProgressText->Object().SetActive(record.max_count() > 1);
    ActivationButton(CanBuy(record));

    ActivityGoods::Rewards cells;
    if (HoldsItems(type)) cells = ActivityGoods::From(record.reward_data_list());
    // Added for any type, so a package without item cells can still show this one.
    if (record.vip_exp() != 0)
        cells.emplace_back(static_cast<int>(DMDataID::VIPExp), static_cast<int>(record.vip_exp()));
    normolPanel->SetActive(!cells.empty());
    rechargeNormolPanel->Show(cells);
    // Set in both cases because all packages share this panel, which would otherwise stay shifted
    // after an area was shown.
    rechargeNormolPanel->Object().GetRectangle()->SetAnchoredX(type == ACTIVITY_BUY_RECHARGE_AREA ? kBesideArea : 0);

    rechargeAreaPanel->SetActive(type == ACTIVITY_BUY_RECHARGE_AREA);
    if (type == ACTIVITY_BUY_RECHARGE_AREA) {
        rechargeAreaImage->SetPicture(
            UISpriteAtlasMgr::LoadSprite(Format("buy_terrain_{0}", record.step_id()), "BuyTerrain"));
    }
    // The lambda keeps the timer's number, not the activity, so the label doesn't keep a replaced
    // activity alive.
    const int timer = currentChoiceData->activtyLifeTimer;
    rechargeTimeText->Object().SetActive(TimerMgr::IsTimerOpen(timer));
    rechargeTimeText->Follow([timer] { return SecondsLeftOn(timer); });
}

void ActivityTaskUI::ActivationButton(bool isActive) {
    rechargeButton->SetActive(isActive);
    const bool hasDiscount = currentChoiceData && currentChoiceData->Data().discount() != 0;
    // Hides the parent, so that the badge around the text disappears as well.
    discountedPricesText->Object().Parent()->SetActive(isActive && hasDiscount);
}

void ActivityTaskUI::OnRechargeButtonClick() {
    // Asked again at the tap, since the area may have been opened after the page was drawn.
    if (currentChoiceData && CanBuy(currentChoiceData->Data()))
        Model::Event_RechargeOneActivity(currentChoiceData->Data());
}

void ActivityTaskUI::FadeIn() {
    // A fade that is still running would go on changing the alpha and compete with the new one.
    KillTweens(*detailFade);
    detailFade->SetAlpha(0);
    TweenAlpha(*detailFade, 1, kFadeSeconds);
}
