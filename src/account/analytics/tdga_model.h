/*
 * Offers static calls for reporting events, with some of the event texts beside them. The class
 * has no data members, so callers need no instance and nothing is kept in it between calls.
 * Depending on the call, an event is named by a `SelfEvent` or by a text, and its details are
 * texts, numbers or a `FormatValue`.
 */
#pragma once

#include <string_view>

#include "account/analytics/self_event.h"
#include "engine/base/format.h"

/// Reports how the game is used. This build has no service for that, so most calls do nothing.
class TDGAModel {
public:
    static constexpr std::string_view Event_Click_Advanced_Area_UnlockSlider = "点击高端地对号";
    static constexpr std::string_view Event_Click_Advanced_Area_Goto_Recharge = "点击高端地去充值";
    static constexpr std::string_view Event_Unlock_Advanced_Area = "解锁高端地";
    // `{0}` is the place for the guide's id: 7 gives "Trigger_Guide_ID_7".
    static constexpr std::string_view TDGA_Guide = "Trigger_Guide_ID_{0}";

    static void TaklingDataInit();
    static void CreateProfile();
    static void OnRegister();
    static void OnLogin();
    static void UserDefineEvent(SelfEvent event, std::string_view info);
    static void UserRightEvent(SelfEvent event, std::string_view key, const FormatValue& value);
    static void UserRightEvent(std::string_view eventName, std::string_view key, const FormatValue& value);
    static void UserErrorEvent(SelfEvent event, std::string_view info);
    static void DownLoadEvent(std::string_view fileName, std::string_view info);
    static void ChapterAutoGuideEvent(std::string_view eventName);
    static void ChapterGuideEvent(std::string_view eventName);
    static void OutPutPayTreasureChest(int treasureTypeId, int id);
    static void BuyPayTreasureChest(int treasureTypeId, int id);
    static void StatisticalGuidance(int guideId);
    static void PlunderMatchCupRecording(int ownCups, int enemyCups);
};
