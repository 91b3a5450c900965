#pragma once

#include <boost/describe/class.hpp>
#include <string>
#include <vector>

/// Items of one kind that the player has harvested from an object during a raid.
struct PlunderRewardSendData {
    int comeId = 0;    ///< id of the harvested object
    int rewardId = 0;  ///< id of the items
    int count = 0;
};
BOOST_DESCRIBE_STRUCT(PlunderRewardSendData, (), (comeId, rewardId, count))

/// The data needed to continue or give up an interrupted raid.
struct AbnormalExit {
    int starLevel = 0;
    int startTime = 0;  ///< in seconds of the server's clock
    int enemyId = 0;
    int myTrophy = 0, enemyTrophy = 0;
    int nextMount = 0;        ///< how often the player has paid for another opponent
    bool leavesLoot = false;  ///< see `RaidResult::leavesLoot`
};
BOOST_DESCRIBE_STRUCT(AbnormalExit, (), (starLevel, startTime, enemyId, myTrophy, enemyTrophy, nextMount, leavesLoot))

/// The data on raids that is saved on the device. Each line-up has two lists: the types of the creatures, and the ids
/// of the individual creatures ("OnlyId").
struct PlunderBattlePlayerCacheData {
    std::vector<int> attack_army, attack_armyOnlyId;
    std::vector<int> defense_army, defense_armyOnlyId;
    std::vector<PlunderRewardSendData> reward_List;
    std::vector<AbnormalExit> plunder_abnormal;
    std::string unanswered_report;  ///< the report of a finished fight as Base64, until it is answered
};
BOOST_DESCRIBE_STRUCT(PlunderBattlePlayerCacheData, (),
                      (attack_army, attack_armyOnlyId, defense_army, defense_armyOnlyId, reward_List, plunder_abnormal,
                       unanswered_report))
