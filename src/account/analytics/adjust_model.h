#pragma once

#include <array>
#include <cstddef>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/event.h"

/// An event as it is sent to the attribution service.
struct AttributionEvent {
    std::string token;
    float revenue = 0;
    std::string currency, transactionId;
    std::vector<std::pair<std::string, std::string>> callbackParameters;
};

/// Tells the attribution services which steps of the game a player has reached.
class AdjustModel {
public:
    /// Index of an event in `EventNames`. Converts to the event's token.
    struct Token {
        std::size_t index;
        operator std::string_view() const { return EventNames[index]; }
    };
    static constexpr Token Adjust_Event_Chapter_1_Finish{0}, Adjust_Event_Chapter_2_Finish{1},
        Adjust_Event_Chapter_3_Finish{2}, Adjust_Event_Chapter_4_Finish{3}, Adjust_Event_Chapter_5_Finish{4},
        Adjust_Event_First_Tap_Daily_Chest{5}, Adjust_Event_Enter_Chapter_Second_Time{6}, Adjust_Event_Mland_2_Click{7},
        Adjust_Event_Mland_2_Purchase{8}, Adjust_Event_Mland_2_Unlock{9}, Adjust_Event_Mland_3_Click{10},
        Adjust_Event_Mland_3_Purchase{11}, Adjust_Event_Mland_3_Unlock{12}, Adjust_Event_Mland_4_Click{13},
        Adjust_Event_Mland_4_Purchase{14}, Adjust_Event_Mland_4_Unlock{15}, Adjust_Event_First_Start_Match_Plunder{16},
        Adjust_Event_First_Plunder_Win{17}, Adjust_Event_Second_Start_Match_Plunder{18},
        Adjust_Event_Second_Plunder_Win{19}, Adjust_Event_Purchase_Succeed{20}, Adjust_Event_Register_Succeed{21},
        Adjust_Event_Player_Level_2{22}, Adjust_Event_Player_Level_3{23}, Adjust_Event_Player_Level_4{24},
        Adjust_Event_Player_Level_5{25}, Adjust_Event_Player_Level_6{26}, Adjust_Event_Player_Level_7{27},
        Adjust_Event_Player_Level_8{28}, Adjust_Event_Player_Level_9{29}, Adjust_Event_Player_Level_10{30},
        Adjust_Event_Player_Level_11{31}, Adjust_Event_Player_Level_12{32}, Adjust_Event_Player_Level_13{33},
        Adjust_Event_Player_Level_14{34}, Adjust_Event_Player_Level_15{35}, Adjust_Event_Player_Level_16{36},
        Adjust_Event_Player_Level_17{37}, Adjust_Event_Player_Level_18{38}, Adjust_Event_Player_Level_19{39},
        Adjust_Event_Player_Level_20{40}, Adjust_Event_Player_Level_21{41}, Adjust_Event_Player_Level_22{42},
        Adjust_Event_Player_Level_23{43}, Adjust_Event_Player_Level_24{44}, Adjust_Event_Player_Level_25{45},
        Adjust_Event_Player_Level_26{46}, Adjust_Event_Player_Level_27{47}, Adjust_Event_Player_Level_28{48},
        Adjust_Event_Player_Level_29{49}, Adjust_Event_Player_Level_30{50}, Adjust_Event_Plunder_Tutorial_Complete{51},
        Adjust_Event_Pay_68{52}, Adjust_Event_Pay_648{53};

    static constexpr std::size_t kEvents = 54;
    static const std::array<std::string_view, kEvents> EventNames;  ///< the tokens
    /// The events' readable names, in the same order. Some services receive these instead of the tokens.
    static const std::array<std::string_view, kEvents> EventCNNames;

    /// Raised for each event. Platforms that have the attribution service's library add a handler.
    static constinit Event<void(const AttributionEvent&)> Event_Track;

    static constinit Event<void(bool isDebug)> Event_Start;

    static constexpr std::string_view kDebugPreference = "AttributionDebugMode";
    /// Starts the service; later calls do nothing. Call this before signing in with a platform account.
    static void InitSdk();

    static bool CheckEventRecorded(std::string_view token);
    /// Sends the event only once on each device, even if another player signs in.
    static void SendAdjustEventNoRepeat(std::string_view token);
    static void SendAdjustEventRepeat(std::string_view token);
    static void Adjust_Type_Event_Send(std::string_view token);
    /// `price` is in yuan.
    static void SendPurchaseEvent(float price, std::string_view ticketId, std::string_view uid,
                                  std::string_view productId);
    static void Adjust_PlayerLevel_Up_Event_Send(int level);
};
