#pragma once

#include <memory>

#include "features/handbook/handbook_model.h"
#include "ui/lists/list_of.h"
#include "ui/lists/qel_wrap_content_item.h"

class BaseCampHandBookSubItem;
class Image;

/// One merge chain with its name. Each line shows six of its objects.
class BaseCampHandBookItem : public QelWrapContentItem {
public:
    static Vec2 SizeFor(const Handbook_ObjectTypeData& chain);

    void Show(std::shared_ptr<Handbook_ObjectTypeData> chain);
    void Init();
    void Event_UnlockOneHandbookHandler(const Handbook_IdData& entry);

    void Created() override;

    Ref<Rectangle> otherShopBG;
    Ref<Image> titleImage;
    Ref<Label> desText, des2Text;
    Ref<BaseCampHandBookSubItem> entryCell;  ///< the first entry; the others are copies of it

private:
    void RefreshTitle();

    std::shared_ptr<Handbook_ObjectTypeData> data;

    BOOST_DESCRIBE_CLASS(BaseCampHandBookItem, (QelWrapContentItem),
                         (otherShopBG, titleImage, desText, des2Text, entryCell), (), ())
};

/// The list of merge chains of one category.
class BaseCampHandBookComponent : public Component {
public:
    void Init();
    void Refresh();
    /// Shows a category, and scrolls to the chain with the index `tagertIndex`.
    void RefreshContent(HandBookTypeEnum type, int tagertIndex);

    Ref<QelWrapContent> wrapContent;

private:
    ListOf<BaseCampHandBookItem, std::shared_ptr<Handbook_ObjectTypeData>> dataList;

    BOOST_DESCRIBE_CLASS(BaseCampHandBookComponent, (Component), (wrapContent), (), ())
};
