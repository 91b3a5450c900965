/*
 * Sells the end of a wait and keeps the shown price in step with the real one. `Step` works the
 * price out anew while the window has an object, and a tap checks it once more before paying.
 * `gem` holds the price on the button, so a comparison with it reveals a change.
 */
#include "features/shop/popups/skip_time_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/shop_rows.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/glance.h"
#include "features/shop/shop_ui_ctrl.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "ui/widgets/price_button.h"

template class RegisterClass<SkipTimeUICtrl>;

namespace {

constexpr int kRestTitle = 22700001, kRestText = 22700002, kBuildTitle = 22700003, kBuildText = 22700004;
constexpr int kGuideStepOfButton = 30010, kGuideStepOfWindow = 30020;

bool IsOutpost(const MapObject& building) {
    return building.Id() == MapObject::OBJECT_ID_OUTPOST;
}

/// Moves the guide on how to skip a rest on if it is at this step.
void PassGuideStep(int step) {
    constexpr TutorialSection kGuide = TutorialSection::AnniversarySkip;
    if (GuideProgress::IsRunningAt(kGuide, step)) GuideProgress::NextStep(kGuide, step);
}

// A house is priced by the number of sleepers whose rest can be skipped, a building site by the
// amount in its foundation data. Without such data the price is 0, which means that there is
// nothing to skip.
int PriceOfSkipping(const MapObject& building) {
    if (building.HousesSleepers())
        return building.CalculateSkipSleepTimeGem(static_cast<int>(building.GetSkipTimeRecoverMonsters().size()));
    return building.FoundationData() ? building.FoundationData()->skipNeedDiamond : 0;
}

}  // namespace

void SkipTimeUICtrl::OnCreate() {
    gemButton->clicked.Add(this, &SkipTimeUICtrl::OnGemButtonClick);
    // Draws the button again with the same price. The gems can also change while the window is
    // closed, hence the check.
    PlayerModel::Data().Event_DiamondChange.Add({this, [this](int) {
                                                     if (currentMapObject) ShowPrice(gem);
                                                 }});
    MapMgr::Event_MapObjectRemove.Add(this, &SkipTimeUICtrl::Event_MapObjectRemove);
}

void SkipTimeUICtrl::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    currentMapObject = std::any_cast<Ref<MapObject>>(param1);
    const bool isRest = currentMapObject->HousesSleepers();
    title->SetText(L10NMgr::GetText(isRest ? kRestTitle : kBuildTitle));
    content->SetText(isRest ? ComUtil::GetStringAdd(ComUtil::Expression_Warning_1, " ", L10NMgr::GetText(kRestText))
                            : L10NMgr::GetText(kBuildText));
    ShowPrice(PriceOfSkipping(*currentMapObject));
    if (IsOutpost(*currentMapObject)) PassGuideStep(kGuideStepOfButton);
}

void SkipTimeUICtrl::OnHide() {
    UIBase::OnHide();
    currentMapObject = nullptr;
    // Move the tutorial on here: nothing else does so if the player closes the window without paying.
    PassGuideStep(kGuideStepOfWindow);
}

void SkipTimeUICtrl::Step(float) {
    if (currentMapObject) FollowPrice();
}

void SkipTimeUICtrl::FollowPrice() {
    const int price = PriceOfSkipping(*currentMapObject);
    // Closes only if a price had been shown before; a window that opened at price 0 is not closed
    // here.
    if (gem >= 1 && price < 1) return Hide();
    // The price can rise, for example when another creature goes to bed. Ignore taps until the player has seen the new
    // price.
    if (price > gem) Glance::Changed(gemButton->Object());
    if (price != gem) ShowPrice(price);
}

void SkipTimeUICtrl::Event_MapObjectRemove(MapObject& removed) {
    if (currentMapObject == &removed) Hide();
}

void SkipTimeUICtrl::ShowPrice(int price) {
    gem = price;
    gemButton->Show(DMDataID::Gem, gem);
}

void SkipTimeUICtrl::OnGemButtonClick() {
    if (!currentMapObject) return Hide();
    // Suppose the button shows 5. If the price is now 8, `FollowPrice` shows 8 and this tap buys
    // nothing. If it has fallen to 3, the tap goes on and pays 3. If it is 0, there is nothing
    // left to buy.
    const int shownPrice = gem;
    FollowPrice();
    if (!currentMapObject || gem > shownPrice) return;
    const int price = gem;
    if (price >= 1 && PlayerModel::Data().CurrentGem() < price) return ShopUICtrl::ShowTag(ShopTag::PaidGoodsShop);

    // Clear the reference first, so that a change of gems or the removal of the building during
    // the request no longer affects this window.
    MapObject& building = *std::exchange(currentMapObject, nullptr);
    const bool isOutpost = IsOutpost(building);
    // At price 0 neither branch runs, and the tap only closes the window.
    if (price >= 1 && building.HousesSleepers()) {
        building.RequestServer_SkipSleepTime();
    } else if (price >= 1) {
        building.BuildSucceed(true);
    }
    if (isOutpost && price >= 1) TDGAModel::UserRightEvent(SelfEvent::Anniversary_Skip_Rest_Diamond, "diamond", price);
    Hide();
}
