#pragma once

#include "map/objects/object_enums.h"

class LogicMapObject;

/// One state of the fighters of a battle. It keeps nothing itself, so all of them share it.
class ILogicStatus {
public:
    virtual ~ILogicStatus() = default;
    virtual StatusName Name() const = 0;
    virtual void StatusEnter(LogicMapObject&) {}
    virtual void StatusUpdate(LogicMapObject&) {}
    virtual void StatusQuit(LogicMapObject&) {}
};

/// Chooses the first living fighter of the other side.
class LogicIdleStatus : public ILogicStatus {
public:
    StatusName Name() const override { return StatusName::Idle; }
    void StatusUpdate(LogicMapObject& unit) override;
};

/// Before the first volley: the later its place in the line-up, the longer.
class LogicDelayStatus : public ILogicStatus {
public:
    StatusName Name() const override { return StatusName::Frame_DelayStatus; }
    void StatusEnter(LogicMapObject& unit) override;
    void StatusUpdate(LogicMapObject& unit) override;
};

/// One volley, all of it at the same target even if that dies meanwhile.
class LogicAttackingStatus : public ILogicStatus {
public:
    StatusName Name() const override { return StatusName::Frame_AttackingStatus; }
    void StatusEnter(LogicMapObject& unit) override;
    void StatusUpdate(LogicMapObject& unit) override;
};

/// The rest after a volley.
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
