#pragma once

#include <memory>
#include <string>

#include "engine/scene/component.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;
class QelWrapContent;
class SceneObject;
class Skeleton;
struct SkinPiecesDataClass;

/// The card of one kind of skin piece.
class SkinPiecesItem : public Component {
public:
    using Record = std::shared_ptr<SkinPiecesDataClass>;

    void Created() override;
    /// Shows the player's pieces of one kind. Pass null for an empty slot.
    void Show(const Record& record);

    Ref<Image> background, pieceIcon, skinIcon;
    Ref<SceneObject> normalView, ownedText, mergeArea;
    Ref<Label> nameText, countText;
    Ref<Button> mergeButton;
    Ref<Skeleton> mergeGlow;

private:
    void ShowTexts();
    std::string Background(bool canMerge) const;
    void Merge();

    Record data;

    BOOST_DESCRIBE_CLASS(SkinPiecesItem, (Component),
                         (background, pieceIcon, skinIcon, normalView, ownedText, mergeArea, nameText, countText,
                          mergeButton, mergeGlow),
                         (), ())
};

/// The window with the player's skin pieces. When opened for the first time, it first reveals an example of a piece.
class SkinPiecesUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    Ref<SceneObject> panel;
    Ref<QelWrapContent> pieceList;

private:
    void RefreshUI();

    ListOf<SkinPiecesItem, SkinPiecesItem::Record> dataList;

    BOOST_DESCRIBE_CLASS(SkinPiecesUICtrl, (UIBase), (panel, pieceList), (), ())
};
