/*
 * Holds the game state and settings that the client shares, and tells listeners about state
 * changes. `SetGameState` is the one function here that changes anything; it also keeps the
 * festival flag of `TableDataMgr` in step with the state. The other functions are independent
 * lookups that neither read nor change the state.
 */
#include "core/app/global_variable.h"

#include <algorithm>
#include <any>
#include <boost/describe/enum_to_string.hpp>

#include "config/table_data_mgr.h"
#include "core/build_settings.h"
#include "engine/assets/style.h"
#include "engine/base/debug.h"
#include "engine/text/font.h"
#include "protocol/messages.h"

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
    TableDataMgr::isOnFestivalMap = state == GameState::EventTemplate;
    // Raised last, so that listeners already find the new state in `GetGameState` and the matching
    // festival flag.
    Event_GameStateChange(state);
}

Color GlobalVariable::ColorOfChange(int change, bool isOwnRow) {
    // In other players' rows, rises and falls take their colours from the palette at each call.
    // The remaining colours are constants.
    if (change > 0) return isOwnRow ? perUpColor : StyleSheet::GetColor(upColor);
    if (change < 0) return isOwnRow ? perDownColor : StyleSheet::GetColor(downColor);
    return isOwnRow ? perNormolColor : normolColor;
}

bool GlobalVariable::IsMiracleItem(int id) {
    static constexpr int kMiracles[] = {20118, 20212, 20311, 20412, 20512, 20611, 20709, 20811, 20911, 21009, 21106,
                                        21309, 21441, 21513, 21610, 21710, 22112, 22212, 22312, 30109, 30209, 30309,
                                        60102, 60204, 60303, 60408, 60502, 60604, 60704, 60803, 60905, 61003, 61104,
                                        61208, 61311, 61406, 61502, 61705, 61802, 61905, 62005, 62108, 62208, 62306};
    // The binary search needs ascending ids. Insert a new id at its sorted place and raise the
    // count, or the build fails.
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
