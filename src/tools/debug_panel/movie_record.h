#pragma once

#include <string>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class TextInput;
class Toggle;

/// Hides everything on the map except its objects and shows a plain background, for recording videos.
class MovieRecord : public Component {
public:
    void Created() override;

    Ref<Toggle> basicEffectToggle, uiToggle, lightVolumeToggle, mSReplaceButtonToggle;
    Ref<TextInput> colorInput;

private:
    void StripMap(bool isStripped);

    Color usualBackground;

    BOOST_DESCRIBE_CLASS(MovieRecord, (Component),
                         (basicEffectToggle, uiToggle, lightVolumeToggle, mSReplaceButtonToggle, colorInput), (), ())
};
