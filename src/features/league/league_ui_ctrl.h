#pragma once

#include "ui/windows/ui_base.h"

/// The player's league.
class LeagueUICtrl : public UIBase {
public:
    void ShowPanel(int panel);

    BOOST_DESCRIBE_CLASS(LeagueUICtrl, (UIBase), (), (), ())
};
