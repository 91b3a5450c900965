#pragma once

#include <functional>
#include <string>

/// Makes the next reconnect load the game's data again, instead of silently continuing the game. Call this if something
/// was lost that changes what the server has.
void ReloadAfterReconnect();
/// Closes the connection and loads the data again. For losses that leave the connection intact, such as that of an
/// answer from the web.
void ReloadNow(const std::string& reason);
/// Repeats a request after the next silent reconnect. Call this when its answer was lost. A plain function is repeated
/// only once, even if it was passed several times.
void AskAfterReconnect(std::function<void()> question);
void AskWhatWasLost();
void ForgetLostQuestions();  ///< a full load asks everything anyway

/// While an object of this class exists, requests count as part of a load: if an answer is lost, the request is
/// repeated after a silent reconnect. The same holds for requests that are sent by the handlers of these answers.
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
