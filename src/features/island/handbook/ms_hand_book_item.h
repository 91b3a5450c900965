#pragma once

#include "features/island/ms_hand_book_model.h"
#include "ui/lists/qel_wrap_content_item.h"

class Button;
class Image;

/// An object in the island's handbook. Shows a shadow until the object is discovered, then a box until its reward is
/// claimed, then the object itself.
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
    /// The object's id, not a pointer to its handbook entry, because each load replaces the entries.
    int id = 0;

    BOOST_DESCRIBE_CLASS(MSHandBookSubItem, (Component),
                         (button, iconImage, arrowImage, endImage, helpImage, openBoxSkeleton, redDot, rewardText,
                          nameText),
                         (), ())
};

/// A chain in the island's handbook, with six objects in each line.
class MSHandBookItem : public QelWrapContentItem {
public:
    void Init(const MSHandBookData& chain);

    Ref<Image> titleImage;
    Ref<Label> desText;
    Ref<SceneObject> des2Text;     ///< shown while no object of the chain is known
    Ref<MSHandBookSubItem> entry;  ///< template, copied for each object

    BOOST_DESCRIBE_CLASS(MSHandBookItem, (QelWrapContentItem), (titleImage, desText, des2Text, entry), (), ())
};
