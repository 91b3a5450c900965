#pragma once

#include <functional>
#include <string_view>

#include "engine/base/delegate.h"
#include "ui/widgets/hyperlink_text.h"
#include "ui/windows/ui_base.h"

class Button;

/// Tells the player something, stamped with the time and the player's id so that a picture of it helps the support.
class InformUI : public UIBase {
public:
    using Closed = std::function<void()>;

    void OnCreate() override;
    void OnHide() override;

    /// Without a text of its own the button says "OK". The action runs when the player closes the dialog with the
    /// button; whoever hides it otherwise drops the action.
    void SetDetail(std::string_view titleText, std::string_view contentText);
    void SetDetail(std::string_view titleText, std::string_view contentText, std::string_view buttonText);
    void SetDetail(std::string_view titleText, std::string_view contentText, Closed closeCallback);
    void SetDetail(std::string_view titleText, std::string_view contentText, std::string_view buttonText,
                   Closed closeCallback);
    /// Texts as they are, without a stamp.
    void SetEventTemplateOverDetail(std::string_view titleText, std::string_view contentText, Closed closeCallback);
    void SetTitleAndContent(std::string_view titleText, std::string_view contentText);
    void CloseButtonOnClick();

    static Delegate<void()> Event_Closed;

    Ref<Button> closeBtn;
    Ref<Label> closeText, title;
    Ref<HyperlinkText> describe;

    BOOST_DESCRIBE_CLASS(InformUI, (UIBase), (closeBtn, closeText, title, describe), (), ())
};
