#pragma once

#include <functional>
#include <string>

/// A question in a "ConfirmUI", given by text ids. If `title` is 0, the title stays empty.
struct Question {
    int title, content, yes, no;
    bool recommendsNo = false;  ///< highlights "no" instead of "yes"

    void Ask(std::function<void()> onYes) const;
};

/// A message in a "ConfirmUI" with a single button.
struct Information {
    std::string title = {};
    std::string content, button;

    void Show(std::function<void()> onPressed = nullptr) const;
};
