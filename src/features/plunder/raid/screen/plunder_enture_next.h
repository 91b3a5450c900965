#pragma once

#include <functional>
#include <string_view>

#include "core/scene/bindable_component.h"

class Button;
class Label;

/// A panel that warns the player that another opponent would end the winning streak. Its layout is "PlunderEntureNext".
class PlunderEntureNext : public BindableComponent {
public:
    /// Shows the panel. Its two buttons close it and run `ok` or `close`. `stake` is the number of trophies for a win.
    void Init(std::function<void()> ok, std::function<void()> close, std::string_view stake);
    void OnOkButtonClick() { Leave(EventOkButtonClick); }
    void OnReturnButtonClick() { Leave(CloseButtonClick); }

    void Created() override;

    Ref<Label> scoreText;
    Ref<Button> oKButton, returnButton;

private:
    void Leave(const std::function<void()> action);

    std::function<void()> EventOkButtonClick, CloseButtonClick;

    BOOST_DESCRIBE_CLASS(PlunderEntureNext, (BindableComponent), (scoreText, oKButton, returnButton), (), ())
};
