#pragma once

#include "features/creatures/line_up/technology_levels.h"

namespace GameProto {
class Alliance_black_tech;
class Alliance_donate_response;
class Alliance_response_data;
enum Black_tech_type : int;
}  // namespace GameProto

/// The members' donations for technologies, and the limits that depend on the alliance's level.
class LeagueTechnology : public TechnologyLevels {
public:
    static void InitializeTechnologyData(const GameProto::Alliance_black_tech& technology);
    static void ResetTechnology();
    static void DonateCurrencyForTechnology(GameProto::Black_tech_type type,
                                            const GameProto::Alliance_donate_response& reply);

    /// The next two functions return the sum of all members' donations towards the technology's next level.
    static int HPDonateCount() { return hpDonateCount; }
    static int AttackDonateCount() { return attackDonateCount; }

    struct Limits {
        int technologyCeiling = 0, bossLevelCeiling = 0, memberCeiling = 0;
    };
    /// For a level outside the table, returns the limits of the nearest level.
    static Limits LimitsOf(int leagueLevel);
    // The limits of the player's own alliance; 0 if the player is in none.
    static int MaxTechnologyLevel() { return OwnLimits().technologyCeiling; }
    static int MaxMember() { return OwnLimits().memberCeiling; }
    static int MaxBossLevel() { return OwnLimits().bossLevelCeiling; }

    /// Returns the lowest alliance level that may attack this boss.
    static int GetUnlockLevel(int bossLevel);
    /// True if the alliance's latest level-up has unlocked this boss.
    static bool GetPlayAnimation(int bossLevel);
    /// Returns the list index of the strongest boss that was unlocked before the alliance's latest level-up.
    static int GetMoveIndex();
    /// Applies new data of the player's alliance, and raises `Event_LeagueUpgrade` if the alliance's level has risen.
    static void LeagueUpgrade(const GameProto::Alliance_response_data& data);

private:
    static Limits OwnLimits();

    static constinit inline int hpDonateCount = 0, attackDonateCount = 0;
};
