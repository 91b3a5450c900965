#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <functional>
#include <string>

#include "engine/base/event.h"
#include "engine/scene/component.h"

enum class CountdownForm : int {
    Clock,       ///< "00:02:03"
    ShortClock,  ///< "02:03" below an hour
    Units,       ///< "01h02m03s"
    Days,        ///< "2d 01:02:03", or "01:02:03" below a day
};
BOOST_DESCRIBE_ENUM(CountdownForm, Clock, ShortClock, Units, Days)

/// Writes the remaining time on the label of its object. The countdown goes on while the label is hidden.
class CountdownLabel : public Component {
public:
    static constexpr const char* kMainField = "textId";

    /// Called once when the time is up. If the label is hidden at that moment, the call waits until it is shown again.
    /// Never called from inside `RunUntil`, `RunFor` or `Follow`.
    Event<void()> ended;

    void RunUntil(std::int64_t serverMilliseconds);
    void RunFor(float seconds);
    /// Calls `secondsLeft` in each frame, and shows the time that it returns. Ends when it returns 0 or less.
    void Follow(std::function<int()> secondsLeft);
    /// Stops the countdown and leaves the text as it is.
    void Stop() { millisecondsLeft = nullptr; }

    bool IsRunning() const { return millisecondsLeft != nullptr; }
    int SecondsLeft() const;
    /// Sets a function that composes the text. Takes effect when the remaining seconds change.
    void SetWording(std::function<std::string(int seconds)> newWording) { wording = std::move(newWording); }

    void TurnedOn() override { Write(); }
    void Step(float seconds) override;

private:
    void Run(std::function<std::int64_t()> source);
    void Write();
    std::string Words(int seconds) const;

    int textId = 0;  ///< id of a text whose {0} is the time; 0: only the time is shown
    std::string prefix;
    CountdownForm form = CountdownForm::Clock;

    std::function<std::int64_t()> millisecondsLeft;
    std::function<std::string(int)> wording;
    int shownSeconds = -1;

    BOOST_DESCRIBE_CLASS(CountdownLabel, (Component), (textId, prefix, form), (), ())
};
