#pragma once

#include <functional>

/// The text ids of a "ConfirmUI".
struct Question {
    int title, content, yes, no;
    bool recommendsNo = false;  ///< the bright button is "no" then

    void Ask(std::function<void()> onYes) const;
};
