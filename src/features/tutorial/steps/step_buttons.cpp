/*
 * Connects buttons and taps in a window's layout to the progress of a guide. `TutorialTrigger`
 * listens to the guide's feedback event while it is on and runs the reactions that match the
 * section and step. The other two components offer methods that move a guide back, forward or out
 * of sight. Each component acts on the section in its own `intervalId`.
 */
#include "features/tutorial/steps/step_buttons.h"

#include <algorithm>

#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "features/tutorial/tutorial_model.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_progress.h"

template class RegisterClass<TutorialTrigger>;
template class RegisterClass<TutorialRollback>;
template class RegisterClass<TutorialButtonEvent>;

void TutorialTrigger::TurnedOn() {
    TutorialUIDataEditor::Event_GuideFeedback.Add(this, &TutorialTrigger::TutorialEnter);
    timing = 0;
}

void TutorialTrigger::TurnedOff() {
    // Undoes the subscription made in `TurnedOn`, so that the event does not call a component that
    // is off.
    TutorialUIDataEditor::Event_GuideFeedback.RemoveOwner(this);
}

bool TutorialTrigger::DoesItExistFunctionName(const SceneObject* object, std::string_view name) {
    return object && std::ranges::any_of(object->Components(), [&](const auto& component) {
               return component->Class().FindMethod(name) != nullptr;
           });
}

void TutorialTrigger::TutorialEnter(TutorialSection section, int id) {
    if (static_cast<int>(section) != intervalId) return;
    for (const GuidEventTTriggerSmall& reaction : itemList) {
        if (reaction.id != id || reaction.responseTime > timing) continue;
        // Resets `timing` even in the middle of the loop. A later reaction to the same step with a
        // `responseTime` above 0 is then skipped.
        const auto finish = [&] {
            if (!reaction.whetherGoStep) return;
            GuideProgress::NextStep(section, id);
            timing = 0;
        };
        if (reaction.m_GuidEvent.empty()) {
            Debug::LogFormat("TutorialSection:{0}  _id:{1} 未挂载响应方法", NameOf(section), id);
            finish();
        }
        for (const MethodCall& call : reaction.m_GuidEvent) {
            if (DoesItExistFunctionName(call.object.Get(), call.method)) {
                // `RunAll` runs the whole list, so with two calls, each of them runs twice.
                RunAll(reaction.m_GuidEvent);
                finish();
            } else {
                Debug::Log("挂载的名字丢失了" + call.method);
            }
        }
    }
}

void TutorialRollback::RollbackNoMandatoryTutorial() {
    TutorialModel::PreviousStep(TutorialSection{intervalId}, index);
}

void TutorialButtonEvent::GoNextStepTutorial() {
    const TutorialSection section{intervalId};
    // A section that is still locked passes this check. `GoNextStepUnLockTutorial` also requires
    // the section to be unlocked.
    if (!GuideProgress::IsTutorialComplete(section)) GuideProgress::NextStep(section, index);
}

void TutorialButtonEvent::GoNextStepUnLockTutorial() {
    const TutorialSection section{intervalId};
    if (GuideProgress::IsTutorialUnlockAndNotComplete(section)) GuideProgress::NextStep(section, index);
}

void TutorialButtonEvent::TimeOutTutorial() {
    GuideProgress::HideCurrentStep(TutorialSection{intervalId});
}
