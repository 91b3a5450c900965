#pragma once

#include <memory>

#include "ui/windows/ui_base.h"

class GloryCard;
class Material;

/// Sells the paid track of the festival pass for real money, with or without additional levels. After the purchase, the
/// window plays a celebration and closes.
class MajorFestivalActivateGloryUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    std::shared_ptr<Material> materialForBox, materialForOutLine;
    Ref<SceneObject> background;
    Ref<GloryCard> normal, advanced;

private:
    void Celebrate(int productID);
    void Close();

    BOOST_DESCRIBE_CLASS(MajorFestivalActivateGloryUICtrl, (UIBase),
                         (materialForBox, materialForOutLine, background, normal, advanced), (), ())
};
