#pragma once

/// The bosses that the alliance can fight.
class LeagueBossUIModel {
public:
    static constinit inline bool showTip = false;
};
