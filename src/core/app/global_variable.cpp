#include "core/app/global_variable.h"

#include <algorithm>
#include <any>
#include <boost/describe/enum_to_string.hpp>
#include <cmath>

#include "account/login/link_server_ui.h"
#include "config/rows/map_rows.h"
#include "core/build_settings.h"
#include "core/log/debug.h"
#include "core/player/com_util.h"
#include "engine/assets/style.h"
#include "engine/base/random.h"
#include "engine/text/font.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "storage/map_object_game_data.h"
#include "ui/windows/ui_base.h"
#include "ui/windows/ui_mgr.h"

constinit GameState GlobalVariable::gameState = GameState::MainSceneMode;
constinit Event<void(GameState)> GlobalVariable::Event_GameStateChange;
constinit bool GlobalVariable::AutoCollect = true;
constinit bool GlobalVariable::isConfirmClick = false;
constinit std::shared_ptr<Font> GlobalVariable::font;
std::string GlobalVariable::DEVICE_LANGUAGE;
std::string GlobalVariable::ServerUpdateMapObjectLogData;

void GlobalVariable::SetGameState(GameState state) {
    const auto name = [](GameState state) { return boost::describe::enum_to_string(state, "?"); };
    Debug::Log("", "游戏状态调试", Format("GameState变化 {0} -> {1}", name(gameState), name(state)));
    gameState = state;
    Event_GameStateChange(state);
}

// --- waiting for the server

static constexpr std::string_view kLinkServerUI = "LinkServerUI";

void GlobalVariable::ShowLinkServer(const LinkServerData& data) {
    // `ShowUI` with a name does nothing if the window is already on top, so `data` would be lost.
    if (UIBase* open = UIMgr::GetUI(kLinkServerUI)) return UIMgr::ShowUI(*open, data);
    UIMgr::ShowUI(kLinkServerUI, data);
}

void GlobalVariable::HideLinkServer(LinkServerEnum type) {
    if (auto* open = UIMgr::GetUI<LinkServerUI>(kLinkServerUI)) open->EndWait(type);
}

// --- the board

MapObject* GlobalVariable::FindMonsterAttack() {
    return MapMgr::GetEnemyInstance();
}

std::shared_ptr<MapGrid> GlobalVariable::FindDeadLandGrid(Point startPoint) {
    const auto cells = MapMgr::GetUnLockButDeadMapGrids(startPoint);
    if (cells.empty()) return nullptr;
    const Vec2 start = MapMgr::GetWorldPosByPoint(startPoint).XY();
    std::vector<float> distances, weights;
    for (const auto& cell : cells) distances.push_back(Distance(MapMgr::GetWorldPosByPoint(cell->point).XY(), start));
    const float reach = std::nearbyint(std::ranges::max(distances)) + 1;
    float sum = 0;
    for (std::size_t i = 0; i < cells.size(); ++i) {
        const float level = cells[i]->deadLandData ? static_cast<float>(std::max(cells[i]->deadLandData->id, 1)) : 1;
        sum += weights.emplace_back((reach - distances[i]) / (level * level));
    }
    const float draw = RandomFloat(0, sum);
    float passed = 0;
    for (std::size_t i = 0; i < cells.size(); ++i) {
        if ((passed += weights[i]) >= draw) return cells[i];
    }
    return cells.front();
}

Color GlobalVariable::ColorOfChange(int change, bool isOwnRow) {
    if (change > 0) return isOwnRow ? perUpColor : StyleSheet::GetColor(upColor);
    if (change < 0) return isOwnRow ? perDownColor : StyleSheet::GetColor(downColor);
    return isOwnRow ? perNormolColor : normolColor;
}

bool GlobalVariable::IsMiracleItem(int id) {
    static constexpr int kMiracles[] = {20118, 20212, 20311, 20412, 20512, 20611, 20709, 20811, 20911, 21009, 21106,
                                        21309, 21441, 21513, 21610, 21710, 22112, 22212, 22312, 30109, 30209, 30309,
                                        60102, 60204, 60303, 60408, 60502, 60604, 60704, 60803, 60905, 61003, 61104,
                                        61208, 61311, 61406, 61502, 61705, 61802, 61905, 62005, 62108, 62208, 62306};
    static_assert(std::ranges::is_sorted(kMiracles) && std::size(kMiracles) == 44);
    return std::ranges::binary_search(kMiracles, id);
}

// --- players and rewards

static_assert(BuildSettings::blowfishKey.size() == 9 && BuildSettings::blowfishVector.size() == 8);

std::string_view GlobalVariable::BLOW_FISH_KEY() {
    return BuildSettings::blowfishKey;
}
std::string_view GlobalVariable::BLOW_FISH_IV() {
    return BuildSettings::blowfishVector;
}

GameProto::Player_data GlobalVariable::GetGPPlayerData() {
    GameProto::Player_data player;
    player.set_name("********");
    return player;
}

/// Splits rewards into single ones: 3 gems become 3 lines with 1 gem each. Does not split counts above 1000.
static void SplitLines(std::vector<ShowObjectData>& lines) {
    constexpr int kMostLines = 1000;
    for (std::size_t i = 0, given = lines.size(); i < given; ++i) {
        const int id = lines[i].id, more = lines[i].count - 1;
        if (more < 1 || more >= kMostLines) continue;
        lines[i].count = 1;
        lines.insert(lines.end(), static_cast<std::size_t>(more), ShowObjectData(id, 1));
    }
}

void GlobalVariable::AddServerGameCommonReward(const GameProto::Game_common_reward_response& response, bool split) {
    const GameProto::Reward_data& reward = response.reward();
    std::vector<ShowObjectData> lines;
    for (const auto& material : reward.material()) {
        ComUtil::ChangeDirectModificationData(static_cast<int>(material.data_type()), material.count());
        lines.emplace_back(static_cast<int>(material.data_type()), material.count());
    }
    if (reward.has_floating()) {
        const auto& ball = reward.floating();
        const auto contents = DataConvert::GetShowDataFromTrophyBall(ball);
        lines.insert(lines.end(), contents.begin(), contents.end());
        const auto record = DataConvert::ToMapObjectGameData(ball, 0, 0);
        record->id = DataConvert::CalculateTrophyBallID(ball);
        TrophyBallMgr::SendHome(record);
    }
    if (split) SplitLines(lines);
    ComUtil::ShowObtained(std::move(lines));
}
