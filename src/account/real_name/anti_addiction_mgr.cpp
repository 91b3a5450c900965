/*
 * Decides from age, day and hour whether a player may play, and from age and amount whether he may
 * pay. `Initialize` fills the state at the top of the file, which the other checks then read.
 * During play, `Step` repeats the time check and opens the window that ends the game. The checks
 * of names and identity numbers do not use this state.
 */
#include "account/real_name/anti_addiction_mgr.h"

#include <algorithm>
#include <charconv>

#include "account/real_name/anti_addiction_ui_ctrl.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/login_state.h"
#include "core/app/running_game.h"
#include "core/player/account_data.h"
#include "core/time/timer_mgr.h"
#include "engine/base/clock.h"
#include "engine/base/debug.h"
#include "engine/base/regex.h"
#include "engine/device/device.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "ui/animations/anim_mgr.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<AntiAddictionMgr>;

namespace {

// The hour is compared for equality, so 20 covers 20:00:00 to 20:59:59.
constexpr int kPlayHour = 20, kFramesPerCheck = 30;
constexpr std::int64_t kBeijingOffset = 8 * 3'600'000;

// The groups add up to 18 characters: 6 + 4 + 2 + 2 + 3 digits and the check character.
constexpr std::string_view verifyIdCardNumberReg = R"(^(\d{6})(\d{4})(\d{2})(\d{2})(\d{3})([0-9]|X)$)";
// Accepts runs of Han characters joined by single dots. A dot at either end, or two in a row,
// fails.
constexpr std::string_view verifyIdCardNameReg = R"(^\p{Han}+(·\p{Han}+)*$)";
// One weight for each of the first 17 digits. The length of this array also sets the length that
// `VerifyIDCard` expects.
constexpr int verifyIdCardParam[] = {7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2};
constexpr std::string_view verifyDic = "10X98765432";  ///< the expected check digit for each weighted sum modulo 11

constinit bool isCertified = false, skipsCheck = false, isHoliday = false;
// Starts with the strictest group. `Initialize` changes it only for certified accounts whose age
// is checked.
constinit Generation ageGroup = Generation::Child;

Generation GenerationOf(const std::string& birthday) {
    int born = 0;
    std::from_chars(birthday.data(), birthday.data() + std::min<std::size_t>(birthday.size(), 8), born);
    const CalendarTime today = AntiAddictionMgr::GetBeiJingDateTime();
    // Dates become numbers such as 20240510, so dividing the difference by 10000 gives full years.
    // Born 20080511, the difference is 159999 and the age 15; one day later it is 160000 and the
    // age 16.
    const int age = (today.year * 10'000 + today.month * 100 + today.day - born) / 10'000;
    if (age < 8) return Generation::Child;
    if (age < 16) return Generation::Teens;
    return age < 18 ? Generation::Juvenile : Generation::Adults;
}

/// True if today is a Friday, Saturday, Sunday or legal holiday.
bool IsPlayDay() {
    constexpr int kSunday = 0, kFriday = 5;
    const CalendarTime now = AntiAddictionMgr::GetBeiJingDateTime();
    // Sunday is 0 and needs its own test; Friday and Saturday are 5 and 6.
    if (now.weekday == kSunday || now.weekday >= kFriday) return true;
    const std::string today = TextOf(now, "yyyy-MM-dd");
    for (const auto& row : TableDataMgr::GetAllLegalHolidays()) {
        if (row->holiday == today) return true;
    }
    return false;
}

// Returns false so that a check can show its tip and fail in one statement.
bool Refuse(std::string_view tip) {
    AnimMgr::PlayThirdLevelTip(tip);
    return false;
}

}  // namespace

bool AntiAddictionMgr::Certified() {
    return isCertified;
}
bool AntiAddictionMgr::SkipCheck() {
    return skipsCheck;
}
Generation AntiAddictionMgr::GetGeneration() {
    return ageGroup;
}

bool AntiAddictionMgr::Initialize(bool certified, bool skipCheck) {
    Debug::LogFormat("AntiAddictionMgr初始化certified:{0}, skipCheck:{1}", certified, skipCheck);
    // Both flags are stored before the early return, because the time check and `MayPay` read them
    // in that case too.
    isCertified = certified;
    skipsCheck = skipCheck;
    if (skipCheck || !certified) return true;

    // Indexed by the value of `Generation`, so the order must match the enum.
    constexpr std::string_view kNames[] = {"Child", "Teens", "Juvenile", "Adults"};
    ageGroup = GenerationOf(LoginState::UserAccount()->Birthday);
    Debug::LogFormat("GetGeneration:{0}", kNames[static_cast<int>(ageGroup)]);
    isHoliday = IsPlayDay();
    Debug::LogFormat("isHoliday:{0}", isHoliday);

    // Needs `ageGroup` and `isHoliday` from above, so it cannot move up.
    if (CheckIsGameDisableTime(false)) {
        ShowCannotEnterGameUI();
        return false;
    }
    // An automatic reconnect does not show the rules again.
    if (IsNotAdult() && !RunningGame::IsAutoReconnecting) UIMgr::ShowUI("UnderageTipUI");
    return true;
}

// `forceCheck` overrides certification, skipping and age, but not the calendar: on a play day at
// 20:59 the result is still false, and at 21:00 it is true.
bool AntiAddictionMgr::CheckIsGameDisableTime(bool forceCheck) {
    const bool applies = forceCheck || (isCertified && !skipsCheck && IsNotAdult());
    return applies && (!isHoliday || GetBeiJingDateTime().hour != kPlayHour);
}

void AntiAddictionMgr::Step(float) {
    if (FrameClock::Count() % kFramesPerCheck != 0) return;
    // An open window is left alone: showing it again would restart its countdown, which would then
    // never reach zero.
    if (!CheckIsGameDisableTime(false) || UIMgr::IsOpen("AntiAddictionUI")) return;
    Debug::Log("现在是禁止游戏时间");
    ShowCannotEnterGameUI();
}

void AntiAddictionMgr::ShowCannotEnterGameUI() {
    if (auto* window = UIMgr::ShowUI<AntiAddictionUICtrl>("AntiAddictionUI"))
        window->ShowDisableGameTime(&Device::Quit);
}

bool AntiAddictionMgr::MayPay(int price) {
    if (!isCertified) return false;
    if (skipsCheck || !IsNotAdult()) return true;
    if (ageGroup == Generation::Child) return Refuse("未成年人账号，无法充值");
    const bool isTeen = ageGroup == Generation::Teens;
    // The price must stay below the limit: for Teens 49 passes and 50 is refused.
    if (price >= (isTeen ? SingleRechargeLimit_Teens : SingleRechargeLimit_Juvenile)) {
        return Refuse("充值金额过大，充值失败");
    }
    const int month = LoginState::UserAccount()->MothlyRecharge;
    // The month's total including this price must also stay below its limit. For Teens and a price
    // of 30, 169 spent so far passes and 170 does not.
    if (month >= (isTeen ? MonthlyRechargeLimit_Teens : MonthlyRechargeLimit_Juvenile) - price) {
        return Refuse("已达到当月充值上限");
    }
    return true;
}

bool AntiAddictionMgr::VerifyIDCard(std::string_view idCard) {
    static const TextPattern pattern(verifyIdCardNumberReg, TextPattern::IgnoreCase);
    constexpr std::size_t kDigits = std::size(verifyIdCardParam);
    if (idCard.size() != kDigits + 1 || !pattern.IsIn(idCard))
        return false;  // `\d` also matches non-ASCII digits, but their extra bytes fail the length check
    std::size_t sum = 0;
    for (std::size_t i = 0; i < kDigits; ++i) sum += (idCard[i] - '0') * verifyIdCardParam[i];
    // The remainder picks the expected character: a sum of 200 leaves 2, which stands for 'X'.
    return idCard.back() == verifyDic[sum % verifyDic.size()];
}

bool AntiAddictionMgr::VerifyName(std::string_view name) {
    static const TextPattern pattern(verifyIdCardNameReg);
    return pattern.IsIn(name);
}

CalendarTime AntiAddictionMgr::GetBeiJingDateTime() {
    // The shift is in milliseconds and makes 12:00 UTC read as 20:00, whatever time zone the
    // device uses.
    return ToCalendar(TimerMgr::MServerTimestampLong() + kBeijingOffset);
}
