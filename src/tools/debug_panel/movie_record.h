#pragma once

#include <string>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class TextInput;
class Toggle;

/// The developers' switches for recording videos. For example, one hides everything on the map except its objects, and
/// shows a plain background; it has no effect on the island.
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
