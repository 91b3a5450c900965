#pragma once

#include "engine/base/event.h"

enum class TutorialSection : int;

/// What the windows of the tutorial show.
class TutorialUIModel {
public:
    static void Init();

    static constinit inline Event<void(TutorialSection, int)> Event_OneTutorialClose;
};
