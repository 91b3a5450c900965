#pragma once

#include <functional>
#include <string_view>

#include "core/scene/bindable_component.h"

class Button;
class Label;

/// The panel that warns a player with a winning streak before he takes another opponent. Layout "PlunderEntureNext".
class PlunderEntureNext : public BindableComponent {
public:
    /// Appears; one of the two actions runs when it has gone again. `stake` is the trophies that a win would bring.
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
