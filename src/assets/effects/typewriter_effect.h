#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"

class Label;

/// In no layout today. For a text that appears letter by letter, in any order.
class TypewriterEffect : public Component {
public:
    /// From the beginning, also while it runs.
    void StartEffect();
    /// Shows the letter whose turn it is, counted from 0.
    void OnStartWriter(int turn);
    void OnFinish();
    /// Gives every entry another place.
    static void washCardFun(std::vector<int>& order);

    Ref<Label> myText;

private:
    void OpenTimer(int turn);

    std::string words;
    int currentPos = 0;                   ///< letters that can be seen
    std::vector<int> count;               ///< which letter has which turn
    std::vector<std::string> textString;  ///< the letters with their colours
    std::vector<int> timers;

    BOOST_DESCRIBE_CLASS(TypewriterEffect, (Component), (myText), (StartEffect), ())
};
