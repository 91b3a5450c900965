#include "game/up_to_date.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <map>

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/text/label.h"
#include "game/board_rules.h"
#include "game/game_time.h"
#include "game/kept.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/producers/collect_ball.h"
#include "map/objects/producers/collect_progressbar.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/ui_mgr.h"

namespace {

/// These begin with their first page or line-up when they open, need a parameter, or show orders and points that arrive
/// by themselves. So another text is no fault.
constexpr std::string_view kStartAnew[] = {"FireworkActivityUI", "HandbookUI",   "HurtInformationUI", "LeagueUI",
                                           "MSGloryUI",          "MSHandBookUI", "MSOrderUI",         "MSShopUI",
                                           "OutpostUI",          "ReConnectUI",  "YearAttendanceUI"};
/// Parts of names: texts that change with time, passing hints, numbers that roll, a dot that appears only once after
/// the start, and a badge that changes when a flying star has arrived.
constexpr std::string_view kRestless[] = {"Time", "time",      "ountdown", "expire",     "refreshText",   "sendButton",
                                          "Tip",  "MoneyBars", "typed",    "WeatherBar", "chapterRedDot", "taskBadge"};

bool IsRestless(const std::string& name) {
    return std::ranges::any_of(kRestless, [&](std::string_view part) { return name.find(part) != name.npos; });
}

/// Collects the texts and red dots below `object`. The key is the path; of objects with the same path, the last counts.
void Collect(const SceneObject& object, const std::string& above, Facts& shown) {
    if (!object.IsActive() || IsRestless(object.Name())) return;
    const std::string path = above + "/" + object.Name();
    if (const Label* label = object.Get<Label>()) shown[path] = label->Text();
    if (path.ends_with("RedPoint") || path.ends_with("RedDot")) shown[path] = "shown";
    for (const SceneObject* child : object.Children()) Collect(*child, path, shown);
}

Facts TextsOf(const UIBase& window) {
    Facts shown;
    for (const SceneObject* child : window.Object().Children()) Collect(*child, "", shown);
    return shown;
}

/// Ignores that the price to skip a miracle's wait has fallen by one diamond, because it falls with time.
void ForgetFallenPrice(Facts& now, const Facts& shown) {
    const std::string price = "/Dialog/room/skipButton/priceRow/price";
    if (now.contains(price) && std::stoi(now.at(price)) + 1 == std::stoi(shown.at(price))) now[price] = shown.at(price);
}

}  // namespace

void ExpectMainScreenUpToDate() {
    UIBase* screen = UIMgr::CurrentUI();
    if (!screen || screen->Name() != "MainUI" || !screen->Object().IsActiveInTree()) return;
    // Something may happen in any frame, and the screen may show it only in the next one.
    for (int experience = -1; experience != PlayerModel::Data().CurrentExp();) {
        experience = PlayerModel::Data().CurrentExp();
        GameTime::Frame();
    }
    const Facts shown = TextsOf(*screen);
    screen->OnShow();
    ExpectSameFacts(TextsOf(*screen), shown, "on the main screen before it was refreshed");
}

void ExpectNothingLeftOverMap() {
    const auto carriers = std::ranges::count_if(
        AllObjects(), [](const MapObject* object) { return object->IsMonster() && object->CarriedArticleId() != 0; });
    EXPECT_LE(std::ssize(MapMgr::CollectBallPool().GetOutPoolList()), carriers) << "objects carried by nobody";
    EXPECT_TRUE(MapMgr::collectProgressbarPool().GetOutPoolList().empty()) << "progress bars without a harvest";
}

void ExpectSameWhenReopened(const std::function<void()>& close) {
    const Ref<UIBase> window = UIMgr::CurrentUI(), below = window ? window->PreviousUI() : nullptr;
    if (!below || std::ranges::count(kStartAnew, window->Name())) return close();
    const std::string name = window->Name();
    Facts shown = TextsOf(*window);
    close();
    GameTime::Wait(GameTime::kFrameSeconds * 5);
    if (UIMgr::CurrentUI() != below.Get()) return;
    UIMgr::ShowUI(name);
    GameTime::Wait(GameTime::kFrameSeconds * 5);
    Facts now = TextsOf(*window);
    std::erase_if(shown, [&](const auto& fact) { return !now.contains(fact.first); });
    std::erase_if(now, [&](const auto& fact) { return !shown.contains(fact.first); });
    ForgetFallenPrice(now, shown);
    ExpectSameFacts(now, shown, "in " + name + " before it was closed and opened again");
    UIMgr::HideUI(name);
}
