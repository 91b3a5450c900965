#pragma once

#include <functional>
#include <string>

/// The text ids of a "ConfirmUI"; a title of 0 leaves that empty.
struct Question {
    int title, content, yes, no;
    bool recommendsNo = false;  ///< the bright button is "no" then

    void Ask(std::function<void()> onYes) const;
};

/// A "ConfirmUI" that only tells something and has one button. It takes texts, since some are put together.
struct Information {
    std::string title = {};
    std::string content, button;

    void Show(std::function<void()> onPressed = nullptr) const;
};
