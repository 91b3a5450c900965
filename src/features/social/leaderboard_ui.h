#pragma once

#include "ui/windows/ui_base.h"

/// The rankings.
class LeaderboardUI : public UIBase {
public:
    void ShowRank(int type);  ///< 1 creatures, 2 tasks, 3 handbook, 4 level; others change nothing

    BOOST_DESCRIBE_CLASS(LeaderboardUI, (UIBase), (), (), ())
};
