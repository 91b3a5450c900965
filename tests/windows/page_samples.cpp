/*
 * Brings four layouts into a state worth a picture, with made-up data in place of a running game.
 * The functions put their page on the sheet of PlaceOnSheet, which destroys the previous sheet
 * first, so a reference to a page is good only until the next sample. The constants at the end
 * pair a layout name with its function.
 */
#include "engine/ui/alpha_group.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/redeem_activity_ui.h"
#include "features/shop/consumption/consumption_activity_ui.h"
#include "map/fly_icons/ms_tip_fly_ui.h"
#include "map/weather/weather_ui_ctrl.h"
#include "protocol/messages.h"
#include "windows/sample_sheet.h"
#include "windows/window_sample.h"
#include "windows/window_scene.h"

// Samples for layouts that are named like windows, but are pages of other windows or lie over the board.

namespace {

void ShowRedeemPage() {
    PlaceOnSheet<RedeemActivityUI>("RedeemActivityUI").Init();
}

void ShowActivityCards() {
    auto& activities = ActivityTaskUIModel::residentActivityData;
    // The list is static and would otherwise keep the cards of an earlier run.
    activities.clear();
    const auto add = [&](GameProto::ACTIVITY_TYPE type, const char* chinese, const char* english) {
        GameProto::Activity_base_data& record = activities.emplace_back(std::make_shared<ActivityTaskData>())->Data();
        record.set_activity_type(type);
        record.set_name_cn(chinese);
        record.set_name_en(english);
    };
    add(GameProto::ACTIVITY_MARKET, "集市", "Market");
    add(GameProto::ACTIVITY_ROULETTE, "幸运转盘", "Lucky Wheel");
    PlaceOnSheet<ConsumptionActivityUI>("ConsumptionActivityUI").ShowUI();
}

void ShowRain() {
    PlaceOnSheet<WeatherUICtrl>("WeatherUI").ShowUI(WeatherEnum::RainyDay, true);
    WindowScene::Run(30);
}

void ShowFlyingIcon() {
    auto& icon = PlaceOnSheet<MSTipFlyUI>("MSTipFlyUI");
    const Vec3 middle = icon.Object().Position();
    // Start and end are the same point, so the icon stays where the layout has put it.
    icon.SetData(std::make_shared<MSTipFlyMessage>(MSTipFlyMessage{.startPos = middle, .endPos = middle, .iconId = 17}),
                 1);
    // Comes after SetData, so that it overrides whatever alpha that call has left.
    icon.group->SetAlpha(1);
}

const WindowSample redeem{"RedeemActivityUI", &ShowRedeemPage};
const WindowSample cards{"ConsumptionActivityUI", &ShowActivityCards};
const WindowSample rain{"WeatherUI", &ShowRain};
const WindowSample icon{"MSTipFlyUI", &ShowFlyingIcon};

}  // namespace
