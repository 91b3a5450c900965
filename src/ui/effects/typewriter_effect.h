#pragma once

#include <string>
#include <vector>

#include "core/time/owned_timer.h"
#include "engine/scene/component.h"

class Label;

/// Not used at present. Shows a text letter by letter, in random order.
class TypewriterEffect : public Component {
public:
    /// Starts from the beginning, even if it is already running.
    void StartEffect();
    /// Shows the letter at index `turn` of the random order.
    void OnStartWriter(int turn);
    void OnFinish();
    /// Shuffles the list.
    static void washCardFun(std::vector<int>& order);

    Ref<Label> myText;

private:
    void OpenTimer(int turn);

    std::string words;
    int currentPos = 0;                   ///< number of visible letters
    std::vector<int> count;               ///< the letters' indices, in random order
    std::vector<std::string> textString;  ///< the letters, with tags for their colours
    std::vector<OwnedTimer> timers;

    BOOST_DESCRIBE_CLASS(TypewriterEffect, (Component), (myText), (StartEffect), ())
};
