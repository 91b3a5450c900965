#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"

struct WebAnswer;

namespace GameProto {
class Activity_base_data;
class Ad_games_config;
class Get_ad_games_data_response;
class Report_ad_games_response;
enum AD_GAMES_TYPE : int;
}  // namespace GameProto

/// Connects the brick-breaker to its web service, which decides whether the game is available and stores the won
/// levels.
class HitBrickActivityUIModel {
public:
    static constexpr std::string_view DataPath = "adgames/data/", ReportPath = "adgames/report/";
    static constinit inline Event<void()> Event_DictRefresh;

    static void LoadDataForServer(std::string_view token);
    static void Forget();
    /// Call this after loading the player's data. This data includes any rewards for reports that got no reply, so the
    /// game need not be loaded again for them.
    static void ForgetLostReports();
    static void RequestActivityConfig();
    /// Reports a won level. `callback` runs only if the service accepts the report.
    static void RequestUserDataConfigint(int id, int score, int totalscore, std::function<void()> callback);
    /// Sends a request to the service. `callback` does not run if the player signs out before the answer arrives.
    static void GameWebRequest_POST(const std::string& url, std::string byteArray,
                                    std::function<void(const WebAnswer&)> callback);
    /// Returns the offered games as entries of the activity list.
    static std::vector<GameProto::Activity_base_data> AD_Game_data2Base_data();
    static void DropLine();

    static const std::string& Token();  ///< identifies the player to the service
    static const std::map<GameProto::AD_GAMES_TYPE, GameProto::Ad_games_config>& AD_GameDict();
    static const GameProto::Get_ad_games_data_response& gameData();
    static const GameProto::Report_ad_games_response& userData();
    /// Null while the game is not offered.
    static const GameProto::Ad_games_config* BlockGame();
    /// Returns the end of the activity for this player in seconds of the server's clock, or 0 if it is unknown.
    static int RewardEndTime();
};
