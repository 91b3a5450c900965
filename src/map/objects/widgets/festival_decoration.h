#pragma once

#include "engine/scene/component.h"

/// Not used at present. A seasonal ornament of a scene, which the layout switches on or off.
class FestivalDecoration : public Component {
public:
    void Created() override;

    bool show = false;

    BOOST_DESCRIBE_CLASS(FestivalDecoration, (Component), (show), (), ())
};
