#pragma once

#include "config/row.h"
#include "ui/windows/ui_base.h"

class Button;
class Label;
class Skeleton;
struct MonsterSkinData;

/// Presents a creature skin.
class GetNewMonsterSkinUICtrl : public UIBase {
public:
    void OnCreate() override;
    /// The parameter is a `RowPtr<MonsterSkinData>`, or a vector of new skins, of which only the first is shown.
    void OnShow(const std::any& param1) override;

    Ref<SceneObject> panel;
    Ref<Label> titleText, newPlayerDesText, desText, nameText;
    Ref<SceneObject> lightImage;
    Ref<Skeleton> playerSkeleton;
    Ref<Label> playerDesText;
    Ref<Button> okButton;
    Ref<Label> okButtonText;
    Ref<SceneObject> newSkinTransform, normolTransform;

private:
    void Init(const MonsterSkinData& skin, bool isNew);

    BOOST_DESCRIBE_CLASS(GetNewMonsterSkinUICtrl, (UIBase),
                         (panel, titleText, newPlayerDesText, desText, nameText, lightImage, playerSkeleton,
                          playerDesText, okButton, okButtonText, newSkinTransform, normolTransform),
                         (), ())
};
