#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "ui/lists/qel_wrap_content_item.h"

class Button;
class Image;
class Label;
struct YokeBonusData;
struct YokeBonusGameData;

/// Returns the bonus of a bond as text, such as "10%".
std::string BonusPercentage(const YokeBonusData& bond);

/// The icon of a bond; a tap explains the bond. Layout "YokeButtonItem".
class YokeButtonItem : public Component {
public:
    void Created() override;
    void RefreshUI(int yokeId);

    Event<void(int)> Event_OnYokeButtonClick;  ///< passes the bond's id
    Ref<Button> yokeButton;
    Ref<Image> yokeIcon, yokeMask;

private:
    void OnYokeButtonClick();

    int id = 0;

    BOOST_DESCRIBE_CLASS(YokeButtonItem, (Component), (yokeButton, yokeIcon, yokeMask), (), ())
};

/// A list row that shows a bond. Layout "YokeDetailItem".
class YokeDetailItem : public QelWrapContentItem {
public:
    void Created() override;
    void Refresh(const YokeBonusGameData& data, bool buttonEnable);

    Ref<Image> yokeIcon;
    Ref<Label> yokeName, yokeCount, yokeDescribe;
    Ref<Button> yokeButton;

private:
    int yokeId = 0;

    BOOST_DESCRIBE_CLASS(YokeDetailItem, (QelWrapContentItem),
                         (yokeIcon, yokeName, yokeCount, yokeDescribe, yokeButton), (), ())
};
