#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "core/app/game_state.h"
#include "core/app/input_rules.h"
#include "core/basics/point.h"
#include "core/player/extra_output.h"
#include "core/player/line_up_power.h"
#include "core/player/raid_ranks.h"
#include "core/resources/display_sprites.h"
#include "core/scene/creature_layers.h"
#include "core/scene/screen_widgets.h"
#include "core/text/display_texts.h"
#include "core/text/hex_color.h"
#include "engine/base/event.h"

class Font;
class MapGrid;
enum class LinkServerEnum : int;
struct LinkServerData;

namespace GameProto {
class Game_common_reward_response;
class Player_data;
}  // namespace GameProto

struct AvatarAndFrame {
    int avatar = 0, frame = 0;
    friend constexpr bool operator==(AvatarAndFrame, AvatarAndFrame) = default;
};

/// The game state, settings and helpers that the whole client shares. The base classes declare most helpers.
class GlobalVariable : public ScreenWidgets,
                       public InputRules,
                       public DisplayTexts,
                       public DisplaySprites,
                       public RaidRanks,
                       public LineUpPower,
                       public ExtraOutput,
                       public CreatureLayers {
public:
    static GameState GetGameState() { return gameState; }
    static void SetGameState(GameState state);
    /// raised by every `SetGameState`, even if the state stays the same
    static Event<void(GameState)> Event_GameStateChange;

    static constinit bool AutoCollect;                ///< setting: creatures harvest by themselves; ignored in chapters
    static constinit bool isConfirmClick;             ///< setting: ask before a tap uses up a valuable object
    static constinit std::shared_ptr<Font> font;      ///< font for the game's language
    static std::string DEVICE_LANGUAGE;               ///< such as "zh" or "en"
    static std::string ServerUpdateMapObjectLogData;  ///< log from which `BoardRestore` restores a home map

    /// Covers everything while the player waits for the server.
    static void ShowLinkServer(const LinkServerData& data);
    /// Ends the wait that the caller has shown. If other code waits for something else, the overlay stays open for it.
    static void HideLinkServer(LinkServerEnum type);

    /// Packs avatar and frame into one number for the server, 16 bits each.
    static constexpr int SerializeAvatarAndAvatarFrame(int avatar, int avatarFrame) {
        return avatar << 16 | avatarFrame;
    }
    static constexpr AvatarAndFrame DeserializeAvtarAndAvatarFrame(int value) { return {value >> 16, value & 0xFFFF}; }

    static MapObject* FindMonsterAttack();
    /// Returns one of the three dead cells nearest to `startPoint`, or null if there are none. Chooses at random, but
    /// prefers cells that are near or easy to cure.
    static std::shared_ptr<MapGrid> FindDeadLandGrid(Point startPoint);
    static bool IsMiracleItem(int id);
    /// Returns a placeholder that rankings show for a player whose data is missing.
    static GameProto::Player_data GetGPPlayerData();
    /// Gives the player the rewards of an activity, and shows them. If `split` is true, 3 gems are shown as 3 single
    /// ones.
    static void AddServerGameCommonReward(const GameProto::Game_common_reward_response& response, bool split);

    /// Key and initialisation vector for Blowfish encryption, set for each build. Unused.
    static std::string_view BLOW_FISH_KEY();
    static std::string_view BLOW_FISH_IV();

    static constexpr float TYPEWRITER_INTERVAL_TIME = 0.05f, TYPEWRITER_SKIP_TIME = 0.2f;
    static constexpr int AVATAR_DEFAULT_VALUE = 100, AVATAR_FRAME_DEFAULT_VALUE = 100;
    static constexpr int MAJOR_WAIT_TIME = 28'800;
    static constexpr int CHAT_USER_LEVEL_LIMIT = 15, CHAT_VIP_LEVEL_LIMIT = 1;  ///< either level is enough to chat
    static constexpr std::int64_t CHAT_REPEAT_MSG_CHECK_RANGE = 1'800'000;      ///< milliseconds
    static constexpr std::string_view SHELD_WOOD_STRING = "shield_wood", SHELD_SLIVER_STRING = "shield_sliver",
                                      SHELD_GOLDEN_STRING = "shield_golden";
    static constexpr std::string_view ObjectBGLayer = "ObjectBG";
    /// Maps that are not chapters are saved under these chapter numbers.
    static constexpr int ChapterIndexForBaseCamp = 0, ChapterIndexForAnniversary = 4000,
                         ChapterIndexForMountainsSeas = 5000;
    static constexpr int MAX_TROPHY_BALL_COUNT_FOR_PLUNDER = 50, MAX_COLLECT_BALL_COUNT_FOR_BASECAMP = 100;
    static constexpr int MAX_MAIL = 100;
    static constexpr int MAX_VICE_LEADER_COUNT = 3;

    static constexpr Color COLOR_YELLOW = HexColor(0xFAD136), COLOR_GREEN = HexColor(0x98C74F);
    /// Returns the colour of a rank that rose, fell or stayed the same. The `per...` colours are for the player's own
    /// row in rankings.
    static Color ColorOfChange(int change, bool isOwnRow);
    static constexpr std::string_view upColor = "good", downColor = "bad";  ///< names in the palette
    static constexpr Color normolColor = HexColor(0xF6DA77), perUpColor = HexColor(0xB6E565),
                           perDownColor = HexColor(0xFFC6BE), perNormolColor = HexColor(0xFFF875);
    static constexpr Color RARITY_NAME_COLOR_NORMAL = HexColor(0xffffff), RARITY_NAME_COLOR_OTHER = HexColor(0xF2F3E4);
    static constexpr Color Button_Enable_Color = HexColor(0x86A15C), Button_Disable_Color = HexColor(0x6B5664);

private:
    static constinit GameState gameState;
};
