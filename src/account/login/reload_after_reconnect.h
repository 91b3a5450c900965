#pragma once

#include <functional>
#include <string>

/// After the loss of something that changes what the server has: the game fetches its data anew, where it would else
/// reconnect silently and go on with what it has.
void ReloadAfterReconnect();
/// Fetches the data anew at once: the connection has outlived the loss, as that of an answer from the web.
void ReloadNow(const std::string& reason);
/// For what a silent reconnect can ask again: a question whose answer was lost. A function is asked once, however often
/// it was.
void AskAfterReconnect(std::function<void()> question);
void AskWhatWasLost();
void ForgetLostQuestions();  ///< a full load asks them all

/// While it lives, the game asks for what it needs from now on: a question whose answer is lost is asked again by
/// itself after a silent reconnect, and so is whatever an answer leads to.
class LoadQuestions {
public:
    explicit LoadQuestions(bool isLoading = true);
    ~LoadQuestions();
    LoadQuestions(const LoadQuestions&) = delete;
    LoadQuestions& operator=(const LoadQuestions&) = delete;
    static bool AreAsked();

private:
    bool outer;
};
