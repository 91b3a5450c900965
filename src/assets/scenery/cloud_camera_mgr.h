#pragma once

#include "engine/scene/component.h"

class Image;

/// Not used at present. Gives access to the picture behind the clouds.
class CloudCameraMgr : public Component {
public:
    static CloudCameraMgr* Instance() { return instance.Get(); }
    void Created() override { instance = this; }

    Ref<Image> bgImage;

private:
    static constinit Ref<CloudCameraMgr> instance;

    BOOST_DESCRIBE_CLASS(CloudCameraMgr, (Component), (bgImage), (), ())
};
