#pragma once

#include <boost/describe/class.hpp>
#include <string>
#include <vector>

/// One thing collected in a raid.
struct PlunderRewardSendData {
    int comeId = 0;    ///< the object it came from
    int rewardId = 0;  ///< the item
    int count = 0;
};
BOOST_DESCRIBE_STRUCT(PlunderRewardSendData, (), (comeId, rewardId, count))

/// How a raid began, in case it is cut off.
struct AbnormalExit {
    int starLevel = 0;
    int startTime = 0;  ///< server second
    int enemyId = 0;
    int myTrophy = 0, enemyTrophy = 0;
    int nextMount = 0;  ///< how often another opponent was paid for
};
BOOST_DESCRIBE_STRUCT(AbnormalExit, (), (starLevel, startTime, enemyId, myTrophy, enemyTrophy, nextMount))

/// What is kept of the player's raids between runs. Line-ups name creatures by type and, "OnlyId", one by one.
struct PlunderBattlePlayerCacheData {
    std::vector<int> attack_army, attack_armyOnlyId;
    std::vector<int> defense_army, defense_armyOnlyId;
    std::vector<PlunderRewardSendData> reward_List;
    std::vector<AbnormalExit> plunder_abnormal;
    std::string unanswered_report;  ///< of a fight that has ended: the message in Base64
};
BOOST_DESCRIBE_STRUCT(PlunderBattlePlayerCacheData, (),
                      (attack_army, attack_armyOnlyId, defense_army, defense_armyOnlyId, reward_List, plunder_abnormal,
                       unanswered_report))
