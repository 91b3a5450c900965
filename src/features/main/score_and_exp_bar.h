#pragma once

#include "ui/motion/fly_in_bar.h"

/// Where score and experience fly to. On the home map its screen writes the number.
class ScoreAndExpBar : public FlyInBar {
public:
    void RefreshValueWithoutAnimation() override {}
    void RefreshValueWithAnimation() override {}

    Ref<Label> scoreValueText;

private:
    Label& Number() override;

    BOOST_DESCRIBE_CLASS(ScoreAndExpBar, (FlyInBar), (scoreValueText), (), ())
};
