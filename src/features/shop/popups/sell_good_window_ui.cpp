/*
 * Asks the player to confirm a sale and carries it out. `OnShow` stores the object, and
 * `ShowQuestion` writes the text again whenever the gold or its ceiling changes. Confirming pays
 * and removes the object, cancelling only closes the window, and a removal from elsewhere closes
 * it too.
 */
#include "features/shop/popups/sell_good_window_ui.h"

#include "assets/sound/sound_mgr.h"
#include "config/rows/map_rows.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/removal/object_removal.h"
#include "ui/motion/ui_animation.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<SellGoodWindowUI>;

namespace {

constexpr int kQuestion = 23200002, kNoRoomForMore = 23200009;

}  // namespace

void SellGoodWindowUI::OnCreate() {
    okButton->clicked.Add(this, &SellGoodWindowUI::OnOkButtonClick);
    cancelButton->clicked.Add(this, &SellGoodWindowUI::Leave);
    MapMgr::Event_MapObjectRemove.Add(this, &SellGoodWindowUI::Event_MapObjectRemove);
    // The proceeds depend on the free space for gold, which may change while the window is open.
    PlayerModel::Data().Event_GoldChange.Add({this, [this](int) { ShowQuestion(); }});
    PlayerModel::Data().Event_GoldCeilingChanged.Add({this, [this](int) { ShowQuestion(); }});
}

void SellGoodWindowUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    sellingMapObject = std::any_cast<Ref<MapObject>>(param1);
    ShowQuestion();
    ObjectRemoval::ShowObject(*sellingMapObject, *iconImage, *subIconImage);
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Appear);
}

void SellGoodWindowUI::ShowQuestion() {
    // The handlers are added once in `OnCreate`, so gold can also change while no object is on
    // offer.
    if (!sellingMapObject) return;
    const MapObject& object = *sellingMapObject;
    const int proceeds = ObjectRemoval::Proceeds(object);
    // If an object priced 50 yields only 30, the question names 30 and a second line explains the
    // lack of room.
    const bool isPrice = proceeds == object.BasicData()->price;
    const std::string question = Format(L10NMgr::GetText(kQuestion), GlobalVariable::GetMonsterName(object),
                                        Format("<color=#914477>{0}</color>", proceeds));
    desText->SetText(isPrice ? question : Format("{0}\n{1}", question, L10NMgr::GetText(kNoRoomForMore)));
}

void SellGoodWindowUI::OnHide() {
    UIBase::OnHide();
    sellingMapObject = nullptr;
}

void SellGoodWindowUI::Event_MapObjectRemove(MapObject& removed) {
    if (sellingMapObject == &removed) Hide();
}

void SellGoodWindowUI::OnOkButtonClick() {
    if (!sellingMapObject) return;
    // Clears the reference before the sale. A second tap then does nothing, and events raised by
    // the payment or the removal neither rewrite the question nor hide the window before its
    // closing animation.
    MapObject& object = *std::exchange(sellingMapObject, nullptr);
    if (UIMgr::IsOpen("MonsterAndSkinHandBookUI")) UIMgr::HideUI("MonsterAndSkinHandBookUI");
    // The answer may have changed since the window opened. In that case the object stays and no
    // gold is paid.
    if (!ObjectRemoval::MayGo(object)) return Hide();
    // Lay down what the creature carries, because the server deletes it together with the creature.
    if (object.IsMonster()) object.SwitchStatusToIdle();

    SoundMgr::PlaySellAndKill();
    // Pay first, while the object that determines the amount is still there.
    ObjectRemoval::PayPrice(object);
    Debug::Log(Format("出售该物品一个物品ID为：{0}", object.Id()));
    ObjectRemoval::Remove(object);
    Leave();
}

void SellGoodWindowUI::Leave() {
    sellingMapObject = nullptr;
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Hide).OnComplete([this] { Hide(); });
}
