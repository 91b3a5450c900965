/*
 * Runs the panel that describes the selected object. `ShowItemDetailInformation` sets the
 * selection and rebuilds the panel, while the events bound in `Created` refresh only the name, the
 * price or the harvest button. Selling and destroying both start with `ObjectToGiveAway`, then
 * either open a window or remove the object through `ObjectRemoval`. When `MapMgr` reports that
 * the selected object is removed, the panel empties itself. Harvest marks and their timer live in
 * `FocusCollect`, outside the panel, so they do not depend on the selection.
 */
#include "features/handbook/item_sheet/map_object_detail.h"

#include <algorithm>

#include "account/analytics/tdga_model.h"
#include "assets/sound/sound_mgr.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/map_rows.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/const_value_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/unanswered/own_deed.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/handbook/handbook_model.h"
#include "features/player/monthly_card_model.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/creatures/focus_collect.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "map/creatures/monster_mgr.h"
#include "map/land/next_seal.h"
#include "map/objects/map_object.h"
#include "map/panels/tapped_object.h"
#include "map/removal/object_removal.h"
#include "ui/animations/anim_mgr.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<MapObjectDetail>;

constinit Event<void()> MapObjectDetail::Event_ResetButton;

using enum GameState;

namespace {
constexpr int kEnergy = 23200007, kUnlimited = 21100002;
constexpr int kSellsAtLevel = 22900015, kLastCreature = 23200005, kLastHouse = 23200006, kNeedsMonthCard = 11000006;
constexpr int kLevelForSelling = 5;
constexpr int kSoldForGold = 1, kOnlyRemoved = 2;  // values of a row's `canSell`
constexpr float kTurnSeconds = 0.12f, kFoldSeconds = 0.24f;
constexpr Color focusCollectTextColor = HexColor(0xFFCA28);

// Creatures show their energy instead of a description. With 3 of 5 left, the label is followed by
// 3/5 in green, and with none left by 0/5 in red. Outside garden maps the energy is shown as
// unlimited.
std::string DescriptionOf(const MapObject& object) {
    if (!object.IsMonster()) return L10NMgr::GetText(object.Describe());
    const std::string energy = L10NMgr::GetText(kEnergy);
    if (!MapKind::Current().IsGarden()) {
        return Format("{0}<#98C74F>{1}", energy, L10NMgr::GetText(kUnlimited));
    }
    const int left = IsIn(MainSceneMode) ? object.CurrentAP() : object.AnniversaryAP();
    return Format(left != 0 ? "{0}<#98C74F>{1}/{2}" : "{0}<#B70804>{1}/{2}", energy, left, object.APCeiling());
}

/// True if objects on the anniversary map can be destroyed. At least its first two areas must be open.
bool SealLetsDestroy() {
    if (NextSeal::SeallockId <= 0) return true;
    const auto seals = TableDataMgr::GetAllExpansionMapUnlockDatas();
    // The comparison is strict: if the second row has id 2, a `SeallockId` of 2 still forbids
    // destroying and 3 allows it. With fewer than two rows the answer is false.
    return seals.size() > 1 && NextSeal::SeallockId > seals[1]->id;
}

/// Returns the id of the text that says why the object cannot be sold or destroyed, or 0 if it can.
int WhyItMustStay(const MapObject& object) {
    // The last creature and the last house are protected on the home map only. The count still
    // includes the object itself, so 1 means that none would be left.
    if (!IsIn(MainSceneMode)) return 0;
    if (object.IsMonster() && MonsterMgr::AllMonsterCount() <= 1) return kLastCreature;
    constexpr int house = MapObject::SleepBuilding_ObjectType;
    return object.ObjectType() == house && MapMgr::GetMapObjectEntityCountByObjectType(house) <= 1 ? kLastHouse : 0;
}

std::string_view ScreenName() {
    if (IsIn(LevelModel)) return "LevelModel";
    return IsIn(AnniversaryScene) ? "AnniversaryScene" : "MainUI";
}
}  // namespace

void MapObjectDetail::Created() {
    MapMgr::Event_MapObjectRemove.Add(this, &MapObjectDetail::Event_MapObjectRemove);
    Event_ResetButton.Add(this, &MapObjectDetail::ResetButtonHandler);
    MonthlyCardModel::Event_SeniorMonthCardEnd.Add(this, &MapObjectDetail::ResetButtonHandler);
    // Update the name when the skin changes, because a creature may be named after its skin.
    MonsterSkinModel::Event_ChangeSkin.Add(this, &MapObjectDetail::ShowName);
    backButton->clicked.Add(this, &MapObjectDetail::OnToggleButtonClick);
    destroyButton->clicked.Add(this, &MapObjectDetail::OnDestroyButtonClick);
    sellButton->clicked.Add(this, &MapObjectDetail::OnSellObjectButtonClick);
    handbookButton->clicked.Add(this, &MapObjectDetail::OnHandbookButtonClick);
    focusCollectButton->clicked.Add(this, &MapObjectDetail::OnFocusCollectButtonClick);
    // The amount passed by the event is not needed, because `ShowPrice` asks `ObjectRemoval` for
    // the proceeds again.
    PlayerModel::Data().Event_GoldChange.Add({this, [this](int) { ShowPrice(); }});
    PlayerModel::Data().Event_GoldCeilingChanged.Add({this, [this](int) { ShowPrice(); }});
    // Start with the empty state, so that no button shows before something is selected.
    ShowItemDetailInformation(nullptr);
}

/// Updates the name, because the player can rename a selected creature.
void MapObjectDetail::Step(float) {
    if (selectedMapObject && selectedMapObject->MonsterName() != shownName) ShowName();
}

void MapObjectDetail::ShowName() {
    if (!selectedMapObject) return;
    // Keep the raw `MonsterName`, not the text of the label. `Step` compares against the raw name,
    // and the label's text may differ from it, which would set the label again in every step.
    shownName = selectedMapObject->MonsterName();
    objectName->SetText(GlobalVariable::GetMonsterName(*selectedMapObject));
}

void MapObjectDetail::ShowTapped(MapObject* pressed) {
    // The answer may come after the panel is gone, so the callback holds a `Ref` and checks it
    // instead of using `this`.
    ShowWhenTapped(pressed, [panel = Ref(this)](MapObject* tapped) {
        if (panel) panel->ShowItemDetailInformation(tapped);
    });
}

void MapObjectDetail::ShowItemDetailInformation(MapObject* mapObject) {
    // Set the selection first, because `ShowName` and `ShowPrice` read it from the field.
    selectedMapObject = mapObject;
    if (SceneObject* entrance = Object().Child("miraclePlacementUIEntrance")) entrance->SetActive(false);
    noObject->SetActive(!mapObject);
    haveObject->SetActive(mapObject);
    // Hide all four buttons before deciding. The code below mostly switches on what applies, and
    // `ShowRemovalButtons` may return early, so a button of the previous object would otherwise
    // remain.
    for (const auto& button : {destroyButton, sellButton, handbookButton, focusCollectButton}) {
        button->Object().SetActive(false);
    }
    if (!mapObject) return;

    const MapObjectData& row = *mapObject->BasicData();
    ShowName();
    objectRariryText->SetText(Format("Lv.{0}", row.level));
    UIUtil::SetSpritePreserveAspectAndSize(*objectRarityIcon, GlobalVariable::GetMapobjectQualityIcon(row.rarity),
                                           {55, 55});
    objectDes->SetText(DescriptionOf(*mapObject));
    handbookButton->Object().SetActive(!IsIn(EventTemplate) && HandbookModel::Find(row.id));
    ShowRemovalButtons(*mapObject);
    focusCollectButton->Object().SetActive(row.canHarvest);
    // The `[]` also enters the kind into the dictionary if it was absent.
    // `OnFocusCollectButtonClick` relies on this: if the entry is missing at the tap, the
    // dictionary has been emptied since the selection.
    if (row.canHarvest) ShowFocusCollect(FocusCollect::isCollectingDict()[row.id]);
}

// Decides between selling and destroying. On a garden map other than the anniversary map,
// `canSell` 1 gives the sell button, 2 the destroy button, and other values neither. The
// anniversary map has no selling, so things worth gold get the destroy button too, but creatures
// worth gold do not. On maps that are no garden, only things worth gold can be destroyed. Trophy
// balls on garden maps get no button.
void MapObjectDetail::ShowRemovalButtons(const MapObject& mapObject) {
    const MapObjectData& row = *mapObject.BasicData();
    const bool isSold = row.canSell == kSoldForGold, isRemoved = row.canSell == kOnlyRemoved;
    const bool isSoldThing = isSold && !mapObject.IsMonster();
    if (!MapKind::Current().IsGarden()) return destroyButton->Object().SetActive(isSoldThing);
    if (mapObject.IsTrophyBall()) return;
    if (IsIn(AnniversaryScene))
        return destroyButton->Object().SetActive((isSoldThing || isRemoved) && SealLetsDestroy());
    destroyButton->Object().SetActive(isRemoved);
    sellButton->Object().SetActive(isSold);
    ShowPrice();
}

void MapObjectDetail::ShowPrice() {
    if (!selectedMapObject) return;
    const int proceeds = ObjectRemoval::Proceeds(*selectedMapObject);
    sellObjectPriceText->SetText(Format("{0}{1}", ComUtil::Expression_Gold, proceeds));
}

void MapObjectDetail::Event_MapObjectRemove(MapObject& obj) {
    // Other objects may vanish while this one stays selected, so compare addresses before emptying
    // the panel.
    if (selectedMapObject == &obj) ShowItemDetailInformation(nullptr);
}

bool MapObjectDetail::Fold(const Ref<AlphaGroup>& content, SceneObject& arrow) {
    SceneObject& body = content->Object();
    // The arrow counts as well: while it turns, the body has not changed yet, and a second tap
    // would read the old state and start the same movement twice.
    if (IsTweening(body) || IsTweening(arrow)) return false;
    const bool opens = !body.IsActive();
    // The arrow turns for 0.12 seconds, then the body fades and stretches for 0.24, so a full run
    // takes 0.36. The callbacks copy the `Ref` and `opens` because they run after this method has
    // returned.
    TweenAngles(arrow, {0, 0, opens ? -180.f : 0}, kTurnSeconds).OnComplete([content, opens] {
        const float to = opens ? 1 : 0;
        const Ease ease = opens ? Ease::OutBack : Ease::InBack;
        // The body must be active to be seen moving. Opening runs from 0 to 1 and closing from 1
        // to 0.
        content->Object().SetActive(true);
        TweenAlpha(*content, to, kFoldSeconds).From(1 - to).SetEase(ease);
        TweenScale(content->Object(), Axis::X, to, kFoldSeconds).From(1 - to).SetEase(ease).OnComplete([=] {
            // Only now is a closed body switched off. Its active state is what the next call reads
            // to choose the direction.
            content->Object().SetActive(opens);
        });
    });
    return true;
}

void MapObjectDetail::OnToggleButtonClick() {
    const bool opens = !content->Object().IsActive();
    // A tap during the movement is not reported, because `Fold` then returns false.
    if (Fold(content, *directionIcon) && IsIn(AnniversaryScene)) {
        TDGAModel::UserRightEvent(SelfEvent::Anniversary_Tap_MapObject_Detail, "open_or_close", opens ? 1 : 0);
    }
}

void MapObjectDetail::OnHandbookButtonClick() {
    if (!selectedMapObject) return;
    TDGAModel::UserDefineEvent(SelfEvent::CLICK_OBJECT_DETAIL_ILLUSTRATION_BUTTON, ScreenName());
    UIMgr::ShowUI("BaseCampHandBookUI", selectedMapObject->Id());
}

// --- selling and destroying

MapObject* MapObjectDetail::ObjectToGiveAway() const {
    // The level is checked before the selection, so a player below level 5 gets the message even
    // if nothing is selected. Level 5 itself is enough.
    if (PlayerModel::Data().Level() < kLevelForSelling) {
        ShowToast(kSellsAtLevel, kLevelForSelling);
        return nullptr;
    }
    MapObject* object = selectedMapObject.Get();
    // Ignore an object that shrinks or merges, because it is about to disappear.
    if (!object || object->CurrentMergeState() == MergeState::MergeAnimation) return nullptr;
    const int reason = WhyItMustStay(*object);
    if (reason == 0) return object;
    ShowToast(reason);
    return nullptr;
}

void MapObjectDetail::OnDestroyButtonClick() {
    MapObject* object = ObjectToGiveAway();
    if (!object) return;
    // Rows with `ensureDelete` are left to the window, and this method removes nothing.
    if (object->BasicData()->ensureDelete) {
        UIMgr::ShowUI("DestroyGoodWindowUI", selectedMapObject);
        return;
    }
    // The object is removed only after it has shrunk. By then the panel may be gone or the player
    // may have selected something else, so both are looked up again in the callback.
    ObjectRemoval::ShrinkAway(*object, [panel = Ref(this)](MapObject& gone) {
        TDGAModel::UserDefineEvent(SelfEvent::BASECAMP_DELETE_ITEM, TextOf(gone.Id()));
        // False if the panel is gone, nothing is selected, or the shrunken object is still the
        // selected one. In these cases the plain removal is used. Otherwise the outlines are kept
        // for the object that is selected now.
        const bool isAnotherSelected = panel && panel->selectedMapObject && panel->selectedMapObject.Get() != &gone;
        if (isAnotherSelected) {
            ObjectRemoval::RemoveKeepingOutlines(gone);
        } else {
            ObjectRemoval::Remove(gone);
        }
    });
}

void MapObjectDetail::OnSellObjectButtonClick() {
    MapObject* object = ObjectToGiveAway();
    if (!object) return;
    const MapObjectData& row = *object->BasicData();
    // This is reported before the check of `ensureSale`, so it also counts taps that only open a
    // window.
    if (IsIn(MainSceneMode) && row.objectType == MapObject::OBJECT_TYPE_DAILY_CHEST) {
        TDGAModel::UserDefineEvent(SelfEvent::DAILY_RANK_CHEST_ITEM_SELL_BE_BASE_CAMP_VALUE_CHEST_ID, TextOf(row.id));
    }
    if (row.ensureSale) {
        // Creatures open their page in the handbook by their own id, and other objects open the
        // sale window. Nothing is paid or removed here in either case.
        object->IsMonster() ? UIMgr::ShowUI("MonsterAndSkinHandBookUI", object->MonsterOnlyId())
                            : UIMgr::ShowUI("SellGoodWindowUI", selectedMapObject);
        return;
    }
    SoundMgr::PlaySellAndKill();
    // Pay before removing, because the price is worked out from the object. The result only
    // chooses which event is reported: the object is removed even if the price was not paid in
    // full.
    const bool isPaidInFull = ObjectRemoval::PayPrice(*object);
    TDGAModel::UserDefineEvent(isPaidInFull ? SelfEvent::BASECAMP_SELL_ITEM : SelfEvent::BASECAMP_DELETE_ITEM,
                               TextOf(row.id));
    ObjectRemoval::Remove(*object);
}

void MapObjectDetail::SendRemoveMapObjectInfoToServer(const MapObject& mapObject) {
    ObjectRemoval::SendRemoveMapObjectInfoToServer(mapObject);
}

// --- harvesting all objects of one kind first

void MapObjectDetail::ShowFocusCollect(bool isCollecting) {
    // The picture names what the next tap does, not the present state: `collect_off` is shown
    // while the kind is being harvested.
    focusCollectBG->SetPicture(UISpriteAtlasMgr::LoadSprite(isCollecting ? "button_purple" : "button_brown", ""));
    focusCollectImage->SetPicture(UISpriteAtlasMgr::LoadSprite(isCollecting ? "collect_off" : "collect_on", ""));
}

void MapObjectDetail::ResetButtonHandler() {
    // Changes only the look of the button. The marks and the dictionary are left to the code that
    // ends the harvesting.
    ShowFocusCollect(false);
}

void MapObjectDetail::OnFocusCollectButtonClick() {
    if (!selectedMapObject) return;
    // Levels allow this to everyone; elsewhere it takes a valid senior monthly card. The attempt
    // is reported either way.
    const bool isAllowed = IsIn(LevelModel) || MonthlyCardModel::IsSeniorMonthCardValid();
    TDGAModel::UserRightEvent(SelfEvent::MonthlyCard_ClickFocusCollectButton, "成功与否", isAllowed ? "成功" : "失败");
    if (!isAllowed) {
        return AnimMgr::PlayFirstLevelTipFromUI(L10NMgr::GetText(kNeedsMonthCard),
                                                focusCollectButton->Object().Position(), 20, focusCollectTextColor,
                                                nullptr);
    }

    const int id = selectedMapObject->Id();
    auto& isCollecting = FocusCollect::isCollectingDict();
    // True if all marked objects have left the board since this object was selected, but the timer still runs. The
    // objects that this tap marks get only the remaining time.
    const bool goesOn = !isCollecting.contains(id) && TimerMgr::IsTimerOpen(FocusCollect::canCollectTimer);
    const bool switchesOn = !isCollecting[id];
    // Clear earlier marks, both when switching off and when starting anew. They are left alone
    // only if the old timer goes on.
    if (!goesOn) FocusCollect::DeleteAllCollectingSprite();
    if (switchesOn) {
        // Count the following harvests as the player's own, because changes that the game makes by itself may never be
        // saved.
        OwnDeed::TakeHold();
        FocusCollect::FindSameMapObjectToCollect(*selectedMapObject);
    }
    isCollecting[id] = switchesOn;
    ShowFocusCollect(switchesOn);
    // Switching off needs no timer, and a timer that goes on must not be joined by a second one.
    // For example, if 10 seconds were left, the new marks end after those 10.
    if (!switchesOn || goesOn) return;

    const auto seconds = static_cast<float>(ConstValueMgr::ValueOf(ConstValues::FocusHarvestTime));
    // The callback keeps the id, because another object may be selected when the time runs out. It
    // uses no member of the panel, so it also works after the panel is gone, and the event resets
    // the button of a panel that still listens.
    FocusCollect::canCollectTimer = TimerMgr::OpenOneTimerWithSecond(seconds, [id] {
        FocusCollect::DeleteAllCollectingSprite();
        FocusCollect::isCollectingDict()[id] = false;
        Event_ResetButton();
    });
}
