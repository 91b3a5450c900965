#pragma once

#include "ui/windows/ui_base.h"

class Label;

/// Covers the board while it changes from one map to another, and gives a tip meanwhile.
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
