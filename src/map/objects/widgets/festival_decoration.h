#pragma once

#include "engine/scene/component.h"

/// Shows or hides a seasonal ornament, depending on `show`. Currently unused.
class FestivalDecoration : public Component {
public:
    void Created() override;

    bool show = false;

    BOOST_DESCRIBE_CLASS(FestivalDecoration, (Component), (show), (), ())
};
