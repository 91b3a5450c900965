#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "ui/windows/ui_base.h"

class CommonItemFrame;
class Image;
class Label;

/// Shows one creature type of a bond.
class YokeDetailShowItem : public Component {
public:
    void RefreshUI(int objectType);

    Ref<Label> nameText;
    Ref<Image> iconImage;
    Ref<CommonItemFrame> commonItemFrame;
    std::vector<Ref<Image>> yokeList;

    BOOST_DESCRIBE_CLASS(YokeDetailShowItem, (Component), (nameText, iconImage, commonItemFrame, yokeList), (), ())
};

/// Explains a bond and shows the creature types that belong to it. The parameter is the bond's id.
class YokeDetailUI : public UIBase {
public:
    void OnShow(const std::any& param1) override;

    Ref<Label> title, content;
    Ref<Image> yokeIcon;
    std::vector<Ref<YokeDetailShowItem>> list;

    BOOST_DESCRIBE_CLASS(YokeDetailUI, (UIBase), (title, content, yokeIcon, list), (), ())
};
