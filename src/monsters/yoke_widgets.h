#pragma once

#include "engine/base/event.h"
#include "ui/lists/qel_wrap_content_item.h"

struct YokeBonusGameData;

/// The icon of a bond; a tap explains the bond. Layout "YokeButtonItem".
class YokeButtonItem : public Component {
public:
    void RefreshUI(int yokeId);

    Event<void(int)> Event_OnYokeButtonClick;  ///< with the bond's id

    BOOST_DESCRIBE_CLASS(YokeButtonItem, (Component), (), (), ())
};

/// A bond as a row of a list. Layout "YokeDetailItem".
class YokeDetailItem : public QelWrapContentItem {
public:
    void Refresh(const YokeBonusGameData& data, bool buttonEnable);

    BOOST_DESCRIBE_CLASS(YokeDetailItem, (QelWrapContentItem), (), (), ())
};
