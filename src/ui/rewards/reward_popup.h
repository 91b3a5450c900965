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

/// What both popups for rewards have in common: slots for the items, a button that sends currencies to where they are
/// counted, and a look at new creature skins afterwards. They are no windows of `UIMgr`; `CommonObjectMgr` keeps them.
class RewardPopup : public Component {
public:
    static bool IsAnyShown();  ///< one of the shared popups

    /// After it has closed, whatever was shown; the next reward may be open by then.
    Event<void()> Event_OnGetObjectUIHide;
    /// Runs once, when the popup has closed and its action has not opened it again; without a popup at once.
    static void AfterClosing(RewardPopup* popup, std::function<void()> action);

    /// Hides it without its action and its event, and forgets what was to follow.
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

    /// False while another reward is shown, which the player must see: then `showLater` runs after that.
    bool TakeTurn(std::function<void()> showLater);
    void Open(Entries& dataList, std::function<void()> callback, float pulse);
    /// Currencies fly from their slots to their bars.
    void SendCurrencies() const;
    virtual void OnConfirmButtonClick();
    void OnHide();
    virtual void Response_Appeared() = 0;
    int ShownCount() const { return shownCount; }

private:
    void CollectSkins(Entries& dataList);

    std::function<void()> Event_CallBack;
    std::deque<std::function<void()>> afterClosing;
    std::vector<RowPtr<MonsterSkinData>> showSkinList;  ///< of the present showing
    int shownCount = 0;

    BOOST_DESCRIBE_CLASS(RewardPopup, (Component), (uiCanvas, animationTrans, confirmButton, confirmText), (), ())
};
