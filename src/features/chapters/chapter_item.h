/*
 * Holds the parts of a chapter card and the table row that belongs to it. It has no logic: the row
 * is set from outside, and the parts are public for whoever fills the card.
 */
#pragma once

#include <vector>

#include "config/row.h"
#include "ui/lists/qel_wrap_content_item.h"

class Button;
class Image;
struct LevelData;

/// A card on the chapter map.
class ChapterItem : public QelWrapContentItem {
public:
    const RowPtr<LevelData>& TableData() const { return tabledata; }
    void SetTableData(RowPtr<LevelData> row) { tabledata = std::move(row); }

    std::vector<Ref<Image>> starImages;
    Ref<SceneObject> starSceneObject;
    Ref<SceneObject> sliderSceneObject;
    Ref<Label> nameText;
    Ref<Button> itemButton;
    Ref<Image> lockedLogo;

private:
    // Not listed in the description below, unlike the references to the parts.
    RowPtr<LevelData> tabledata;

    BOOST_DESCRIBE_CLASS(ChapterItem, (QelWrapContentItem),
                         (starImages, starSceneObject, sliderSceneObject, nameText, itemButton, lockedLogo), (), ())
};
