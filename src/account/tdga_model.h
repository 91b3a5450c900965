/*
 * Declares the events and the static functions that report them, each with a text or a keyed
 * value; downloads are reported without an event.
 */
#pragma once

#include <string_view>

#include "engine/base/format.h"

/// What the game reports about its use.
enum class SelfEvent : int {
    // The numbers are written out and have gaps, such as 3 to 121, so adding or removing an entry
    // does not shift the others.
    VIP_LEVEL = 0,
    MODIFY_NAME = 3,
    FRIST_LOAD_INTERFACE = 121,
    FIRST_END_LOAD_INTERFACE = 122,
    GUIDE_COMMENT_CLICK_COMMENT = 182,
    GUIDE_COMMENT_CLICK_CONFIRM = 183,
    GAME_ERROR_UI_SHOW = 184,
    GAME_SERVER_CLOSE_INFO = 185,
    GAME_CLICENT_RUN_EX = 186,
    GENERAL_ACTIVITY_CLICK_INGAMEANNOUNCEMENT_IN_NOW = 190,
    GENERAL_ACTIVITY_CLICK_INGAMEANNOUNCEMENT_CLOSE = 191,
    Avatar_Modify = 227,
    Anniversary_Purchase = 384,
    MonthlyCard_BuyMessage = 424,
    MS_ActivityBuy = 476,
    MS_ActivityTriggerGolryLevel = 477,
    HappyForward_ScoreShopBuy = 547,
};

/// Reports about the use of the game.
class TDGAModel {
public:
    static void UserDefineEvent(SelfEvent event, std::string_view info);
    static void UserRightEvent(SelfEvent event, std::string_view key, const FormatValue& value);
    static void UserErrorEvent(SelfEvent event, std::string_view info);
    // The speed is passed as text, so the caller chooses its format.
    static void DownLoadEvent(std::string_view fileName, std::string_view speed);
};
