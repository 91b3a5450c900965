#pragma once

#include <string_view>

#include "engine/scene/component.h"

struct CalendarTime;

enum class Generation : int {
    Child,     ///< under 8
    Teens,     ///< aged 8 to 15
    Juvenile,  ///< aged 16 or 17
    Adults,
};

/// Enforces the rules for minors: they may play only from 20:00 to 21:00 Beijing time on certain days, and their
/// spending is limited. The component checks the time during play; other code uses the static functions.
class AntiAddictionMgr : public Component {
public:
    static constexpr int MonthlyRechargeLimit_Teens = 200, SingleRechargeLimit_Teens = 50;
    static constexpr int MonthlyRechargeLimit_Juvenile = 400, SingleRechargeLimit_Juvenile = 100;

    /// Call this at each login and after the real-name check. Returns false if the player is a minor who may not play
    /// now. Tells minors the rules.
    static bool Initialize(bool certified, bool skipCheck);
    static bool Certified();  ///< true if the account needs no real-name check, or has passed it
    /// True if this class does not check ages: on the review server and, in published builds, on channels with their
    /// own check.
    static bool SkipCheck();
    static Generation GetGeneration();
    static bool IsNotAdult() { return GetGeneration() != Generation::Adults; }

    /// True if the player must not play now. `forceCheck` treats every player as a minor.
    static bool CheckIsGameDisableTime(bool forceCheck);
    static void ShowCannotEnterGameUI();  ///< tells the player that playing is not allowed now, then quits the game
    /// Call this before each payment. Returns true if the player may pay this price, in whole yuan. If not, tells
    /// minors the reason.
    static bool MayPay(int price);

    static bool VerifyIDCard(std::string_view idCard);
    static bool VerifyName(std::string_view name);
    static CalendarTime GetBeiJingDateTime();  ///< from the server's clock

    void Step(float seconds) override;

    BOOST_DESCRIBE_CLASS(AntiAddictionMgr, (Component), (), (), ())
};
