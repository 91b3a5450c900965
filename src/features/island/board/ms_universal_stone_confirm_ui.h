#pragma once

#include "config/rows/loot_rows.h"
#include "engine/base/event.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;

/// Asks whether the universal stone shall be used up in a merge.
class MSUniversalStoneConfirmUI : public UIBase {
public:
    /// What is merged, what comes of it, and whether one object is left over.
    void SetData(Article mergeData, Article tagertData, bool last);
    void OnCreate() override;

    Event<void(bool)> Event_ResultCallBack;  ///< each answer clears it

    Ref<Image> mergeIcon, tagertIcon;
    Ref<Label> mergeCount, tagertCount;
    Ref<SceneObject> leftOver;  ///< the second result
    Ref<Button> okButton, cancelButton, closeButton;

private:
    void Answer(bool agrees);

    BOOST_DESCRIBE_CLASS(MSUniversalStoneConfirmUI, (UIBase),
                         (mergeIcon, tagertIcon, mergeCount, tagertCount, leftOver, okButton, cancelButton,
                          closeButton),
                         (), ())
};
