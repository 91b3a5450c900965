#pragma once

#include <string>
#include <string_view>

#include "engine/scene/component.h"

class Label;

/// Replaces date tags in its label's text, such as "[time#1700000000]", with dates in the player's time zone.
class AddDataTimeCS : public Component {
public:
    const std::string& OldText() const { return oldText; }
    void OldText(std::string_view text) { oldText = JudgingAttributesString(text); }

    /// Returns the text with its tags replaced by dates. A tag without a valid number of seconds stays as it is.
    static std::string JudgingAttributesString(std::string_view putText);
    static std::string ChangeDatimeToLocalTime(int seconds);

    void FirstStep() override;
    void Step(float seconds) override;

private:
    void Convert();

    Ref<Label> text;
    std::string oldText;
    BOOST_DESCRIBE_CLASS(AddDataTimeCS, (Component), (), (), ())
};
