#pragma once

#include <boost/describe/class.hpp>
#include <vector>

#include "config/row.h"
#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "engine/base/ref.h"
#include "protocol/forward.h"

class MapObject;
class Reply;
class SceneObject;
struct TapEventData;

/// Yields objects or a currency when it is tapped. Each tap spends a charge; without charges the object disappears, or
/// waits for the cooldown that gives all of them back. Piles of coins and stones are collected through the same tap.
class TapProducer {
public:
    /// A report of collected anniversary currency is on its way.
    static constinit bool IsCollectingAnniversayCurrency;

    void ClickOutPutInit();
    void ClickOutPutInit(int currentMount, int maxMount, float coolDownTime, bool sendToServer);
    void ClearClickOutPutTime();

    void StartClickOutPutTurnOnTheTimer(const TapEventData& data, float coolDownTime);
    void StopClickOutPutTimer();
    void ClickOutPutTimeOver();

    /// One tap. The object may have left the board when this returns.
    void ClickOutPut();
    /// What it yields needs a free cell.
    bool ClickOutPutInTheGrid() const;
    /// What doesn't fit under the ceiling is left on the board as a pile.
    void ChangePlayerGoldData(int allAddMount);
    void ChangePlayerStoneData(int allAddMount);
    static void ChapterAddPlayData(GameProto::DATA_TYPE type, int value);

    void ShowClickableVFX();
    void InitClickOutObjectDisplay();
    /// Shrinks the picture with the charges, if the row asks for it; returns its scale.
    float InitClickZoomOutNest();

    int ClickOutPutCurrentMount() const { return clickOutPutCurrentMount; }
    int ClickOutPutMaxMount() const { return clickOutPutMaxMount; }
    bool ClickOutPutCanDestroy() const { return clickOutPutCanDestroy; }
    bool IsChest() const;
    bool IsBatterBall() const;

    Event<void()> Event_MapObjectBeClick;      ///< an easter egg that still has something to say was tapped
    Event<void(MapObject&)> Event_ValidClick;  ///< a tap did something

    bool isClickOutputMapObject = false;
    int clickOutPutCurrentMount = 0;  ///< charges left
    int clickOutPutMaxMount = 0;      ///< charges after the last refill
    bool clickOutPutCanDestroy = false;
    int clickOutPutChargeTimer = -1;
    float clickOutPutChargeTimeBrokenLine = 0;  ///< seconds left at the last save
    float clickChargeTimeOutTime = 0;           ///< seconds left while paused
    Ref<SceneObject> clickEffect;               ///< shown while it has charges

private:
    struct Hoard;

    RowPtr<TapEventData> TapRow() const;
    void FillCharges(const TapEventData& row);
    void RecordTap() const;
    void CollectPile(const Hoard& hoard);
    void TapWithCharge(const TapEventData& row);

    void ClickOutPutData();
    void ClickOutMode(int outPutType);
    OrderedMap<int, int> ClickOutList() const;  ///< counts by object id
    void OutPutDrawnObjects(const TapEventData& row);
    void WrapInBubble();
    /// Spends one charge and adds what became of the object to the pending change.
    void CheckDestroy();

    void GiveCurrency(const TapEventData& row, int amount, bool spendCharge);
    void GiveToHoard(const Hoard& hoard, int amount, bool spendCharge);
    void Credit(const Hoard& hoard, int amount);
    void GiveDiamonds(int amount);
    void GiveExperience(int amount);
    void GiveEvolutionMaterial(int amount);
    void GiveFestivalScore();
    void GiveAnniversaryCurrency(int amount);
    void EventMajorfestivityScoreItemClickCallback(int msgID, const Reply& response, bool isSucceed);
    static void AnniversaryCollectCurrencyFinish(int msgID, const Reply& response, bool isSucceed);

    void InitDragonNest();
    void PlayClickOutObjectAnimation();

    std::vector<Ref<SceneObject>> dragonEggList;  ///< of a nest: the group, then its eggs
    bool isBeClick = false;                       ///< a festival score item waits for the server

    BOOST_DESCRIBE_CLASS(TapProducer, (), (clickEffect), (), ())
};
