#pragma once

#include <string_view>

#include "engine/scene/component.h"

struct CalendarTime;

enum class Generation : int {
    Child,     ///< under 8
    Teens,     ///< 8 to 15
    Juvenile,  ///< 16 and 17
    Adults,
};

/// The rules for minors: they play from 20:00 to 21:00 Beijing time on listed days, and spend little. The component
/// watches the hour; everybody else calls the static functions.
class AntiAddictionMgr : public Component {
public:
    static constexpr int MonthlyRechargeLimit_Teens = 200, SingleRechargeLimit_Teens = 50;
    static constexpr int MonthlyRechargeLimit_Juvenile = 400, SingleRechargeLimit_Juvenile = 100;

    /// At each login; says whether the player may play now, and tells a minor either way.
    static bool Initialize(bool certified, bool skipCheck);
    static bool Certified();  ///< the account has passed the real-name check
    static bool SkipCheck();  ///< somebody else watches: the channel, or nobody on the review server
    static Generation GetGeneration();
    static bool IsNotAdult() { return GetGeneration() != Generation::Adults; }

    /// Whether play is forbidden now: to this player, or with `forceCheck` to any minor.
    static bool CheckIsGameDisableTime(bool forceCheck);
    static void ShowCannotEnterGameUI();  ///< and then quits
    /// Before a payment of so many whole yuan. A minor who may not is told why.
    static bool MayPay(int price);

    static bool VerifyIDCard(std::string_view idCard);
    static bool VerifyName(std::string_view name);
    static CalendarTime GetBeiJingDateTime();  ///< by the server's clock

    void Step(float seconds) override;

    BOOST_DESCRIBE_CLASS(AntiAddictionMgr, (Component), (), (), ())
};
