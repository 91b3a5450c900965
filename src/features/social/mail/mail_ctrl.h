/*
 * Declares the window that shows the mail list, or an empty panel if there are no mails, with the
 * mail count in its title.
 */
#pragma once

#include "ui/windows/ui_base.h"

class Label;
class MailInterface;

/// The mail box, shown as "MailUI".
class MailCtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    void OnHide() override;
    void RefreshUI();

    Ref<MailInterface> mailInterface;
    Ref<SceneObject> emptyPanel;
    Ref<Label> isNullTipText, titleText;

private:
    void RefreshMailTitleText();

    BOOST_DESCRIBE_CLASS(MailCtrl, (UIBase), (mailInterface, emptyPanel, isNullTipText, titleText), (), ())
};
