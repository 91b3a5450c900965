#pragma once

#include <string>
#include <string_view>

#include "engine/scene/component.h"
#include "engine/scene/task.h"

class Label;

/// Types a dialogue character by character. A tap anywhere shows the whole first line, another one the rest.
class TextDisplayOneByOne : public Component {
public:
    Ref<Label> displayText;

    /// The whole text takes this many seconds.
    void InitGuidDialogueAndStartShow(std::string_view originalString, float displayTime);
    void StartShow();
    void QuickShowTextByLine();
    bool IsTextDisplayComplete() const { return isTextDisplayComlete; }

    void Step(float seconds) override;

private:
    Task Type();
    void Show(int lastIndex);

    std::u16string dialogString;
    int newLineIndex = -1;
    int index = -1;  ///< of the last character that is shown
    float showSpeed = 0;
    bool isTextDisplayComlete = true;
    TaskHandle typing;

    BOOST_DESCRIBE_CLASS(TextDisplayOneByOne, (Component), (displayText), (), ())
};
