#pragma once

#include "engine/scene/component.h"
#include "engine/scene/task.h"

class Label;

/// In no layout today. For a label that takes the font of the game's language once that is loaded.
class FontChangeScript : public Component {
public:
    static constexpr bool kOptionalRefs = true;

    Ref<Label> mText;  ///< the object's own when none is given

    void FirstStep() override;

private:
    Task ChangeFont();

    BOOST_DESCRIBE_CLASS(FontChangeScript, (Component), (mText), (), ())
};
