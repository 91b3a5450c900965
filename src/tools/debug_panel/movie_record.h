#pragma once

#include <string>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class TextInput;
class Toggle;

/// Strips the map down to its objects before a plain colour, for filming them.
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
