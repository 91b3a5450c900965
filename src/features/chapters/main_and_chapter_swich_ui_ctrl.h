#pragma once

#include "ui/windows/ui_base.h"

class Label;

/// Covers the board and shows a tip while another map is loaded.
class MainAndChapterSwichUICtrl : public UIBase {
public:
    void OnShow() override;

    Ref<Label> desText;
    Ref<SceneObject> InChapterSceneObject, InPlunderSceneObject;
    Ref<Label> inPlunderTitleText, inPlunderContentText;

    BOOST_DESCRIBE_CLASS(MainAndChapterSwichUICtrl, (UIBase),
                         (desText, InChapterSceneObject, InPlunderSceneObject, inPlunderTitleText,
                          inPlunderContentText),
                         (), ())
};
