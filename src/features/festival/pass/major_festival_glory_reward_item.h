#pragma once

#include "features/festival/major_festival_glory_model.h"
#include "ui/lists/qel_wrap_content_item.h"

class Button;
class Image;

/// One cell of the festival pass. It shows a reward of one level, or is empty.
class MajorFestivalGloryRewardItem : public QelWrapContentItem {
public:
    static constexpr Vec2 Small_Size{126, 122};  ///< size of the glow around a cell of the free track

    void Created() override;
    const MajorGloryRewardData& Data() const { return data; }
    void SetData(const MajorGloryRewardData& newData);

    Ref<Image> bgImage, bgLight, itemImage, itemMask, receivedBG;
    Ref<Button> itemButton;
    Ref<Label> itemCount, dayText;
    Ref<SceneObject> receivedIcon, dayParent, line;

private:
    MajorGloryRewardData data;

    BOOST_DESCRIBE_CLASS(MajorFestivalGloryRewardItem, (QelWrapContentItem),
                         (bgImage, bgLight, itemImage, itemMask, receivedBG, itemButton, itemCount, dayText,
                          receivedIcon, dayParent, line),
                         (), ())
};
