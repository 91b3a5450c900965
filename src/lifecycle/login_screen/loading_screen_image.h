#pragma once

#include "engine/scene/component.h"

class Image;

/// Shows the login screen's background in the version that fits the screen's aspect ratio.
class LoadingScreenImage : public Component {
public:
    void FirstStep() override;

    Ref<Image> bgImage;

    BOOST_DESCRIBE_CLASS(LoadingScreenImage, (Component), (bgImage), (), ())
};
