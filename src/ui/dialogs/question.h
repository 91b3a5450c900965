#pragma once

#include <functional>

/// The text ids of a "ConfirmUI".
struct Question {
    int title, content, yes, no;

    void Ask(std::function<void()> onYes) const;
};
