#pragma once

#include "engine/scene/component.h"
#include "engine/scene/task.h"

class Label;

/// Not used at present. Gives a label the font of the game's language at the end of its first frame, if the font is
/// loaded by then.
class FontChangeScript : public Component {
public:
    static constexpr bool kOptionalRefs = true;

    Ref<Label> mText;  ///< the label to change; if null, the one on the same object

    void FirstStep() override;

private:
    Task ChangeFont();

    BOOST_DESCRIBE_CLASS(FontChangeScript, (Component), (mText), (), ())
};
