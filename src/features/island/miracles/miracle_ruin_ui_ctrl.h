#pragma once

#include <vector>

#include "ui/windows/ui_base.h"

class Image;

/// Says how a seat becomes a miracle; the id of its row is the parameter.
class MiracleRuinUICtrl : public UIBase {
public:
    void OnShow(const std::any& param1) override;

    Ref<Image> miracleImage;
    std::vector<Ref<Image>> secondMiracleIconImageList;
    std::vector<Ref<Image>> threeMiracleIconImageList;  ///< what merges into a secondary miracle

    BOOST_DESCRIBE_CLASS(MiracleRuinUICtrl, (UIBase),
                         (miracleImage, secondMiracleIconImageList, threeMiracleIconImageList), (), ())
};
