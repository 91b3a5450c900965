#pragma once

#include <string>
#include <string_view>

#include "engine/scene/component.h"
#include "engine/scene/task.h"

class Label;

/// Types a dialogue character by character. A tap completes the first line, or the whole text if the first line is
/// already complete.
class TextDisplayOneByOne : public Component {
public:
    Ref<Label> displayText;

    /// Starts typing. The whole text takes `displayTime` seconds.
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
    int index = -1;  ///< index of the last character that is shown
    float showSpeed = 0;
    bool isTextDisplayComlete = true;
    TaskHandle typing;

    BOOST_DESCRIBE_CLASS(TextDisplayOneByOne, (Component), (displayText), (), ())
};
