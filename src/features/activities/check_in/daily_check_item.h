#pragma once

#include <memory>

#include "ui/lists/qel_wrap_content_item.h"

class Image;
class ItemCell;
struct DailyCheckGameData;

/// A cell of the check-in calendar. The cells before the first day have no data and stay empty.
class DailyCheckItem : public QelWrapContentItem {
public:
    Event<void(int)> Event_OnItemButtonClick;  ///< passes the item id of the day's first reward

    const std::shared_ptr<DailyCheckGameData>& Data() const { return data; }
    void SetData(const std::shared_ptr<DailyCheckGameData>& day);

    Ref<SceneObject> dayBody;
    Ref<ItemCell> dayCell;
    Ref<SceneObject> canReceiveImage;
    Ref<SceneObject> receivedBG;
    Ref<Image> receivedIcon;

private:
    std::shared_ptr<DailyCheckGameData> data;

    BOOST_DESCRIBE_CLASS(DailyCheckItem, (QelWrapContentItem),
                         (dayBody, dayCell, canReceiveImage, receivedBG, receivedIcon), (), ())
};
