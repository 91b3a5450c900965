#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/component.h"
#include "engine/ui/method_call.h"

enum class TutorialSection : int;

// Not used at present: components by which a window's layout can control a guide. `intervalId` is a `TutorialSection`.

/// What happens in one step when the player taps the guide's lit frame, or anywhere while the guide blocks the whole
/// screen.
struct GuidEventTTriggerSmall {
    int id = 0;
    float responseTime = 0;  ///< touches are ignored until `TutorialTrigger::timing` reaches this value
    bool whetherGoStep = false;
    std::vector<MethodCall> m_GuidEvent;

    BOOST_DESCRIBE_CLASS(GuidEventTTriggerSmall, (), (id, responseTime, whetherGoStep, m_GuidEvent), (), ())
};

class TutorialTrigger : public Component {
public:
    void TutorialEnter(TutorialSection section, int id);
    static bool DoesItExistFunctionName(const SceneObject* object, std::string_view name);

    void TurnedOn() override;
    void TurnedOff() override;
    void Step(float seconds) override { timing += seconds; }

    int intervalId = 0;
    std::vector<GuidEventTTriggerSmall> itemList;
    float timing = 0;  ///< seconds since the component was enabled or last finished a step

    BOOST_DESCRIBE_CLASS(TutorialTrigger, (Component), (intervalId, itemList), (), ())
};

class TutorialRollback : public Component {
public:
    void RollbackNoMandatoryTutorial();

    int intervalId = 0, index = 0;

    BOOST_DESCRIBE_CLASS(TutorialRollback, (Component), (intervalId, index, RollbackNoMandatoryTutorial), (), ())
};

class TutorialButtonEvent : public TutorialRollback {
public:
    void GoNextStepTutorial();
    void GoNextStepUnLockTutorial();
    void GoNextStepTutorialOpenFullSceneMask() { GoNextStepTutorial(); }
    void TimeOutTutorial();

    BOOST_DESCRIBE_CLASS(TutorialButtonEvent, (TutorialRollback),
                         (GoNextStepTutorial, GoNextStepUnLockTutorial, GoNextStepTutorialOpenFullSceneMask,
                          TimeOutTutorial),
                         (), ())
};
