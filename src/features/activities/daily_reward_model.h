#pragma once

#include "protocol/forward.h"

struct DailyRewardData {
    int table_id = 0;    ///< raid rank that decides the chest
    int boxId = 0;       ///< the chest's map object
    int status = 0;      ///< a `GameProto::Treasure_box_status`
    int finishTime = 0;  ///< when the chest is ripe, in server seconds
};

/// The chest that grows on its tree once a day.
class DailyRewardModel {
public:
    static void InitializeLoadServerData(const GameProto::Treasure_data& data);

    static DailyRewardData& Data();
};
