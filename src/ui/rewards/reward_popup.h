#pragma once

#include <deque>
#include <functional>
#include <string_view>
#include <vector>

#include "config/row.h"
#include "core/scene/show_object_data.h"
#include "engine/base/event.h"
#include "engine/scene/component.h"

class Button;
class Camera;
class Canvas;
class GetObjectItem;
class Label;
struct MonsterSkinData;

/// Base of both reward popups. It has slots for the items and a button that sends currencies to their bars, and
/// presents new creature skins afterwards. The popups are not windows of `UIMgr`; `CommonObjectMgr` keeps them.
class RewardPopup : public Component {
public:
    static bool IsAnyShown();  ///< true if one of the two shared popups is open

    /// Called each time the popup has closed. The next reward may already be open by then.
    Event<void()> Event_OnGetObjectUIHide;
    /// Runs the action once, when the popup has closed after its last reward. Runs the action at once if `popup` is
    /// null.
    static void AfterClosing(RewardPopup* popup, std::function<void()> action);

    /// Hides the popup without calling its callback or its event, and drops everything that was to follow.
    void Clear();
    void SetUICamera(Camera* camera, std::string_view sortingLayerName, int sortingOrder, std::string_view objectLayer);

    void Created() override;

    Ref<Canvas> uiCanvas;
    Ref<SceneObject> animationTrans;
    Ref<Button> confirmButton;
    Ref<Label> confirmText;
    std::vector<Ref<GetObjectItem>> itemList;  ///< all slots

protected:
    using Entries = std::vector<ShowObjectData>;

    /// Returns true if a reward can be shown now. While another reward is shown, returns false, and runs `showLater`
    /// after it.
    bool TakeTurn(std::function<void()> showLater);
    void Open(Entries& dataList, std::function<void()> callback, float pulse);
    /// Lets the currencies fly from their slots to their bars.
    void SendCurrencies() const;
    virtual void OnConfirmButtonClick();
    void OnHide();
    virtual void Response_Appeared() = 0;
    int ShownCount() const { return shownCount; }

private:
    void CollectSkins(Entries& dataList);

    std::function<void()> Event_CallBack;
    std::deque<std::function<void()>> afterClosing;
    std::vector<RowPtr<MonsterSkinData>> showSkinList;  ///< new skins in the current reward
    int shownCount = 0;

    BOOST_DESCRIBE_CLASS(RewardPopup, (Component), (uiCanvas, animationTrans, confirmButton, confirmText), (), ())
};
