#pragma once

#include <vector>

#include "ui/windows/ui_base.h"

class Image;

/// Explains that a seat becomes a miracle when the player puts four secondary miracles on it. The parameter is the id
/// of the seat.
class MiracleRuinUICtrl : public UIBase {
public:
    void OnShow(const std::any& param1) override;

    Ref<Image> miracleImage;
    std::vector<Ref<Image>> secondMiracleIconImageList;
    std::vector<Ref<Image>> threeMiracleIconImageList;  ///< the objects that merge into a secondary miracle

    BOOST_DESCRIBE_CLASS(MiracleRuinUICtrl, (UIBase),
                         (miracleImage, secondMiracleIconImageList, threeMiracleIconImageList), (), ())
};
