/*
 * Shows the player's chests as a scrolling list and turns taps into state changes of the chest
 * model. The list hands each row its slot; the row keeps only the position and looks the chest up
 * again whenever it needs it. A tap starts the unlocking, opens the chest, or raises an event that
 * makes the page show the panel asking for gems. The model's change event then refreshes the list,
 * and the panel hides itself once its question no longer applies.
 */
#include "features/chapters/chests/chapter_chest_ui.h"

#include "assets/sound/sound_mgr.h"
#include "config/rows/chapter_rows.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/text/price_outline.h"
#include "core/time/time_util.h"
#include "core/time/timer_mgr.h"
#include "engine/base/listener.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/activities/all_activity_ui_ctrl.h"
#include "features/chapters/chapter_chest_model.h"
#include "ui/animations/anim_mgr.h"
#include "ui/dialogs/enough_gems.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/notices/tip_fly.h"
#include "ui/notices/toast.h"
#include "ui/windows/sorting_layer_def.h"
#include "ui/windows/ui_mgr.h"

namespace {
using enum ChapterChestState;

constexpr int kStartUnlocking = 23000003, kOpen = 23000004;
constexpr int kFirstVipSlot = 23000008, kSecondVipSlot = 23000009, kWaitsInGarden = 92400014;
constexpr Color kWaitingFace = HexColor(0x3B5489), kReadyFace = HexColor(0x86A15C);
constexpr std::string_view kWaitingTime = "7D5526", kRunningTime = "914477";

// Returns null for a position without a slot. The result points into the model's own map, so look
// it up again rather than keeping it.
const ChapterChestData* SlotAt(int pos) {
    const auto found = ChapterChestModel::ChapterChestDic().find(pos);
    return found == ChapterChestModel::ChapterChestDic().end() ? nullptr : &found->second;
}

void ColourGems(Label& text, int price) {
    ColourPrice(text, HasGems(price), ComUtil::Currency_Enough_Color, HexColor(0xED4685));
}

std::string Duration(int seconds) {
    return TimeUtil::ConvertSecondsToDateTimeString(seconds, false);
}

/// Opens a chest immediately: free if it is ready, otherwise for its full price.
void OpenAtOnce(const ChapterChestData& slot) {
    // `Unlock` means that the waiting is over, so the price is 0. A locked or still unlocking
    // chest costs the full `skipNeedDiamond`, however little time is left.
    const int price = slot.state == Unlock ? 0 : slot.Data()->skipNeedDiamond;
    // If the gems do not suffice, the chest keeps its state.
    if (HasGemsOrSaysSo(price)) ChapterChestModel::ChangeState(Empty, slot.pos, price);
}
}  // namespace

template class RegisterClass<ChapterChestItem>;
template class RegisterClass<ChestEnsurePanel>;
template class RegisterClass<ChapterChestUI>;

// --- a slot

void ChapterChestItem::Created() {
    multiFunctionBtn->clicked.Add(this, &ChapterChestItem::BtnFunction);
    PlayerModel::Data().Event_DiamondChange.Add({this, [this](int) { RefreshPriceColor(); }});
}

const ChapterChestData* ChapterChestItem::Data() const {
    return SlotAt(pos);
}

void ChapterChestItem::SetData(const ChapterChestData& slot) {
    // Must be set first, because `RefreshItem` picks the tip by position and the price and time
    // are looked up through it.
    pos = slot.pos;
    RefreshItem(slot);
}

void ChapterChestItem::RefreshItem(const ChapterChestData& slot) {
    const bool isUsable = slot.SlotState() == ChapterChestSlotState::Unlock;
    // A slot that the player cannot use yet is drawn as empty, whatever state it holds, which
    // hides the chest, button and time together.
    const ChapterChestState state = isUsable ? slot.state : Empty;
    const bool hasChest = state != Empty;
    ShowPicture(*bg, !isUsable ? "level_bg1" : hasChest ? "level_bg3" : "level_bg2");
    ShowPicture(*nameBG, isUsable ? "shop_item_title_bg-1" : "shop_item_title_bg-2");
    lockText->Object().SetActive(!isUsable);
    tipText->Object().SetActive(!isUsable);
    // The first slot after the basic ones gets the first text, any other the second. If there were
    // 2 basic slots, position 2 would show the first and position 3 the second. Usable slots get a
    // text too, but it is hidden.
    const int tip = pos == ChapterChestModel::INITIAL_FEILD_COUNT ? kFirstVipSlot : kSecondVipSlot;
    tipText->SetText(ComUtil::GetStringAdd(ComUtil::Expression_Warning, " ", L10NMgr::GetText(tip)));
    emptyImage->SetActive(isUsable && !hasChest);
    chestImage->Object().SetActive(hasChest);
    multiFunctionBtn->Object().SetActive(hasChest);
    time->SetEnabled(state == Lock || state == Unlocking);
    prgress->SetEnabled(state == Unlocking);
    gemText->Object().SetActive(state == Unlocking);
    des->SetText("");
    if (hasChest) ShowChest(slot);
}

void ChapterChestItem::ShowChest(const ChapterChestData& slot) {
    const auto row = slot.Data();
    des->SetText(NameOfObject(row->outputIndex));
    ShowObjectPicture(*chestImage, row->outputIndex);
    multiFunctionImage->SetColor(slot.state == Lock ? kWaitingFace : kReadyFace);
    // During unlocking, the button has no words, because the gem price is shown instead.
    btnText->SetText(slot.state == Unlocking ? "" : L10NMgr::GetText(slot.state == Lock ? kStartUnlocking : kOpen));
    gemText->SetText(ComUtil::GetStringAdd(ComUtil::Expression_Gem, " ", row->skipNeedDiamond));
    RefreshPriceColor();
    // The full waiting time, which is right for a locked chest. For a running one, `Step` replaces
    // it at once with the time left.
    time->SetText(Format(ComUtil::Text_Cusomize_Color, kWaitingTime, Duration(row->unlockTime)));
    // Rows are reused for other slots. Without this reset, a new chest with the same number of
    // seconds left as the previous one would keep the text set above.
    shownSeconds = -1;
    Step(0);
}

void ChapterChestItem::RefreshPriceColor() {
    const ChapterChestData* slot = Data();
    if (slot && slot->state != Empty) ColourGems(*gemText, slot->Data()->skipNeedDiamond);
}

void ChapterChestItem::Step(float) {
    const ChapterChestData* slot = Data();
    if (!slot || slot->state != Unlocking || !TimerMgr::IsTimerOpen(slot->delayTimer)) return;
    const int left = TimerMgr::GetRemainTimeToInt(slot->delayTimer);
    // Runs at every step but rewrites the text only when the whole second changes: while 59 is
    // shown and 59 are left, nothing happens.
    if (std::exchange(shownSeconds, left) == left) return;
    time->SetText(Format(ComUtil::Text_Cusomize_Color, kRunningTime, Duration(left)));
}

void ChapterChestItem::BtnFunction() {
    const ChapterChestData* slot = Data();
    if (!slot || slot->state == Empty) return;
    // The order matters: running and ready chests are opened here, so only locked ones reach the
    // tests below. These start the unlocking if the model allows it and otherwise ask for gems.
    if (slot->state != Lock) return OpenAtOnce(*slot);
    if (ChapterChestModel::CanUnlocking()) return ChapterChestModel::ChangeState(Unlocking, pos, 0);
    Event_ShowEnsurePanel(*slot);
}

// --- the question

void ChestEnsurePanel::Created() {
    buyBtn->clicked.Add(this, &ChestEnsurePanel::Buy);
    closeBtn->clicked.Add([this] { Hide(); });
    // Gems can change while the panel is open, so the price is recoloured with the amount from the
    // last `OnShow`.
    PlayerModel::Data().Event_DiamondChange.Add({this, [this](int) { ColourGems(*needGemCount, price); }});
}

void ChestEnsurePanel::OnShow(const ChapterChestData& slot) {
    const auto row = slot.Data();
    pos = slot.pos;
    price = row->skipNeedDiamond;
    Appear();
    time->SetText(Duration(row->unlockTime));
    needGemCount->SetText(TextOf(price));
    ColourGems(*needGemCount, price);
    ShowObjectPicture(*chestImage, row->outputIndex);
    title->SetText(NameOfObject(row->outputIndex));
}

void ChestEnsurePanel::HideWhenSettled() {
    const ChapterChestData* slot = SlotAt(pos);
    // The question makes sense only while this chest is locked and no other can start. It lapses
    // when the slot is gone, the chest has changed state or unlocking becomes possible.
    const bool mustWait = slot && slot->state == Lock && !ChapterChestModel::CanUnlocking();
    if (!mustWait) Hide();
}

void ChestEnsurePanel::Buy() {
    // a reload of the game data may have changed the chest since the panel opened
    HideWhenSettled();
    if (!IsShown()) return;
    Hide();
    // The slot exists here, because the panel stays shown above only for a slot that was found and
    // is locked. It is therefore opened at the full price.
    OpenAtOnce(*SlotAt(pos));
}

// --- the page

void ChapterChestUI::Created() {
    scrollComponent->InitializeWrapContent();
    scrollComponent->Event_OnCreateWrapContentItem.Add([this](SceneObject& row) {
        // Added once, when the row is created. Adding it at each refresh would pile up handlers
        // and show the panel several times.
        row.Get<ChapterChestItem>()->Event_ShowEnsurePanel.Add(this, &ChapterChestUI::ShowEnsurePanel);
    });
    scrollComponent->Event_OnRefreshWrapContentItem.Add([](SceneObject& row, int index) {
        // The row's index is the slot's position.
        if (const ChapterChestData* slot = SlotAt(index)) row.Get<ChapterChestItem>()->SetData(*slot);
    });
    ChapterChestModel::Event_StateChange.Add(this, &ChapterChestUI::RefreshItemList);
    ChapterChestModel::Event_ShowUnlockAnim.Add(this, &ChapterChestUI::ShowAnim);
}

bool ChapterChestUI::HasRedDot() const {
    return ChapterChestModel::HasUnlockableChest();
}
// Registered at program start rather than by the page, so the tabs are updated even when the page
// has not been created. The window itself may be absent, hence the test.
static const Listener redDot{ChapterChestModel::Event_StateChange, [] {
                                 if (auto* hub = UIMgr::GetUI<AllActivityUICtrl>("AllActivityUI")) hub->RefreshTabs();
                             }};

void ChapterChestUI::ShowUI() {
    Object().SetActive(true);
    ensurePanel->Hide();
    // Before the list is drawn, so that it shows the slots as they are after this check.
    ChapterChestModel::CheckVipLevel();
    RefreshItemList();
}

void ChapterChestUI::RefreshItemList() {
    // Chests may have changed since the panel opened, so its question is checked again with each
    // refresh.
    ensurePanel->HideWhenSettled();
    scrollComponent->RefreshWrapContent(static_cast<int>(ChapterChestModel::ChapterChestDic().size()), false);
}

void ChapterChestUI::ShowEnsurePanel(const ChapterChestData& slot) {
    ensurePanel->OnShow(slot);
}

void ChapterChestUI::ShowAnim(int objectId, int pos) {
    const QelWrapContentItem* row = scrollComponent->GetItem(pos);
    const Vec3 end = flyPos->Position();
    // Captures copies, because the icon arrives after `ShowAnim` has returned.
    const auto arrive = [end, objectId](TipFly& icon) {
        VFXMgr::RemoveTrailVFX(&icon.Object());
        SoundMgr::PlayGetResource();
        VFXMgr::PlayGetResourceVFX(end, SortingLayerDef::UI_EFFECT);
        ShowToast(kWaitsInGarden, NameOfObject(objectId));
    };
    // If the list has no row for this slot, the icon starts from the page itself.
    AnimMgr::PlayTipFlyAnimation({.startPos = (row ? row->Object() : Object()).Position(),
                                  .iconName = TextOf(objectId),
                                  .endPos = end,
                                  .callback = arrive});
}
