#pragma once

#include "ui/dialogs/offer_window.h"

class Label;

/// Shows how many stars the player has earned, and how many there are.
class TaskStarUICtrl : public OfferWindow {
public:
    void OnCreate() override;
    void OnShow() override;

    Ref<Image> iconTrans;
    Ref<Label> describeText;

    BOOST_DESCRIBE_CLASS(TaskStarUICtrl, (OfferWindow), (iconTrans, describeText), (), ())
};
