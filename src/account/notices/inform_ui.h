#pragma once

#include <functional>
#include <string_view>

#include "engine/base/delegate.h"
#include "ui/widgets/hyperlink_text.h"
#include "ui/windows/ui_base.h"

class Button;

/// Shows a message. Adds the time and the player's id, so that a screenshot helps the support team.
class InformUI : public UIBase {
public:
    using Closed = std::function<void()>;

    void OnCreate() override;
    void OnHide() override;

    /// The button says "OK" if no `buttonText` is given. `closeCallback` runs only if the player presses the button.
    void SetDetail(std::string_view titleText, std::string_view contentText);
    void SetDetail(std::string_view titleText, std::string_view contentText, std::string_view buttonText);
    void SetDetail(std::string_view titleText, std::string_view contentText, Closed closeCallback);
    void SetDetail(std::string_view titleText, std::string_view contentText, std::string_view buttonText,
                   Closed closeCallback);
    /// Shows the texts as they are, without the time and the player's id.
    void SetEventTemplateOverDetail(std::string_view titleText, std::string_view contentText, Closed closeCallback);
    void SetTitleAndContent(std::string_view titleText, std::string_view contentText);
    void CloseButtonOnClick();

    static Delegate<void()> Event_Closed;

    Ref<Button> closeBtn;
    Ref<Label> closeText, title;
    Ref<HyperlinkText> describe;

    BOOST_DESCRIBE_CLASS(InformUI, (UIBase), (closeBtn, closeText, title, describe), (), ())
};
