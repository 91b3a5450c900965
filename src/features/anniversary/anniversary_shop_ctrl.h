#pragma once

#include "engine/scene/component.h"

/// The anniversary's shop: the second page of the window of side maps.
class AnniversaryShopCtrl : public Component {
public:
    void OnCreate() {}  // STUB
    void OnShow() {}    // STUB

    BOOST_DESCRIBE_CLASS(AnniversaryShopCtrl, (Component), (), (), ())
};
