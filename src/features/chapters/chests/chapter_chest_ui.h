#pragma once

#include <memory>

#include "engine/scene/component.h"

class ActivityTaskData;

/// The hub's page of the chapter chests.
class ChapterChestUI : public Component {
public:
    void ShowUI() {}  // STUB

    BOOST_DESCRIBE_CLASS(ChapterChestUI, (Component), (), (), ())
};
