#pragma once

#include "features/island/ms_hand_book_model.h"
#include "ui/lists/qel_wrap_content_item.h"

class Button;
class Image;

/// An object of the island's handbook: a shadow, a box with its reward, or itself.
class MSHandBookSubItem : public Component {
public:
    void Init(int objectId);
    void OnButtonClick();
    void Created() override;

    Ref<Button> button;
    Ref<Image> iconImage, arrowImage;
    Ref<SceneObject> endImage, helpImage, openBoxSkeleton, redDot, rewardText;
    Ref<Label> nameText;

private:
    int id = 0;  ///< each load builds the entries anew, so none is kept

    BOOST_DESCRIBE_CLASS(MSHandBookSubItem, (Component),
                         (button, iconImage, arrowImage, endImage, helpImage, openBoxSkeleton, redDot, rewardText,
                          nameText),
                         (), ())
};

/// A chain of the island's handbook, six objects in a line.
class MSHandBookItem : public QelWrapContentItem {
public:
    void Init(const MSHandBookData& chain);

    Ref<Image> titleImage;
    Ref<Label> desText;
    Ref<SceneObject> des2Text;     ///< for a chain of which nothing is known
    Ref<MSHandBookSubItem> entry;  ///< the pattern

    BOOST_DESCRIBE_CLASS(MSHandBookItem, (QelWrapContentItem), (titleImage, desText, des2Text, entry), (), ())
};
