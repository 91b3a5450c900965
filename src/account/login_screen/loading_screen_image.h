#pragma once

#include "engine/scene/component.h"

class Image;

/// Gives the login screen the picture that was drawn for the shape of this screen.
class LoadingScreenImage : public Component {
public:
    void FirstStep() override;

    Ref<Image> bgImage;

    BOOST_DESCRIBE_CLASS(LoadingScreenImage, (Component), (bgImage), (), ())
};
