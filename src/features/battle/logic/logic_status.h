#pragma once

#include "map/objects/object_enums.h"

class LogicMapObject;

/// A state of the fighters in a battle of `LogicBattleSystem`. All fighters share one object for each state, so it must
/// not store data about a fighter.
class ILogicStatus {
public:
    virtual ~ILogicStatus() = default;
    virtual StatusName Name() const = 0;
    virtual void StatusEnter(LogicMapObject&) {}
    virtual void StatusUpdate(LogicMapObject&) {}
    virtual void StatusQuit(LogicMapObject&) {}
};

/// Chooses the first living enemy as the target, and attacks it.
class LogicIdleStatus : public ILogicStatus {
public:
    StatusName Name() const override { return StatusName::Idle; }
    void StatusUpdate(LogicMapObject& unit) override;
};

/// The delay before the first volley. The further back a fighter's slot in the line-up is, the longer it waits.
class LogicDelayStatus : public ILogicStatus {
public:
    StatusName Name() const override { return StatusName::Frame_DelayStatus; }
    void StatusEnter(LogicMapObject& unit) override;
    void StatusUpdate(LogicMapObject& unit) override;
};

/// Fires one volley. All shots go to the same target, even if it dies in the meantime.
class LogicAttackingStatus : public ILogicStatus {
public:
    StatusName Name() const override { return StatusName::Frame_AttackingStatus; }
    void StatusEnter(LogicMapObject& unit) override;
    void StatusUpdate(LogicMapObject& unit) override;
};

/// The pause after a volley.
class LogicAttackWaitStatus : public ILogicStatus {
public:
    StatusName Name() const override { return StatusName::Frame_AttackWaitStatus; }
    void StatusEnter(LogicMapObject& unit) override;
    void StatusUpdate(LogicMapObject& unit) override;
};

class LogicDeadStatus : public ILogicStatus {
public:
    StatusName Name() const override { return StatusName::DeadStatus; }
};
