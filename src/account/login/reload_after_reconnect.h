#pragma once

#include <functional>
#include <string>

/// Makes the next reconnect load the game again, instead of continuing it. Call this if a request was lost that the
/// server may have carried out.
void ReloadAfterReconnect();
/// Closes the connection. The game is loaded again when the player reconnects.
void ReloadNow(const std::string& reason);
/// Calls `question` after the next silent reconnect. Use this to repeat a request whose answer was lost. A plain
/// function is called only once, even if it was passed several times.
void AskAfterReconnect(std::function<void()> question);
void AskWhatWasLost();
/// Forgets the requests that were passed to `AskAfterReconnect`. Call this before a full load, which sends them anyway.
void ForgetLostQuestions();

/// Requests for data that are sent while an object of this class exists are sent again after a silent reconnect if
/// their answers are lost. This also holds for requests that the handlers of these answers send.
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
