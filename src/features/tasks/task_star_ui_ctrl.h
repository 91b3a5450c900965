#pragma once

#include "ui/dialogs/offer_window.h"

class Label;

/// Shows how many of all stars the player has earned.
class TaskStarUICtrl : public OfferWindow {
public:
    void OnCreate() override;
    void OnShow() override;

    Ref<Image> iconTrans;
    Ref<Label> describeText;

    BOOST_DESCRIBE_CLASS(TaskStarUICtrl, (OfferWindow), (iconTrans, describeText), (), ())
};
