#pragma once

#include "engine/device/web.h"
#include "game/game.h"
#include "server/feature.h"
#include "server/game_server.h"

/// The web service books what `send` asks for, but its answer is lost. The client tries again two seconds later.
inline void LoseWebAnswer(const std::function<void()>& send) {
    WebCall unanswered;
    WebRequest::AnswerWith([&](const WebCall& call) {
        unanswered = call;
        return WebAnswer{};
    });
    send();
    Game::Wait(1);
    WebRequest::AnswerWith(nullptr);
    EXPECT_TRUE(WebRequest::SendAndWait(unanswered).IsGood());
}

/// Waits for the service alone: the client may not have had its answer yet.
inline void UntilWebHasBooked(bool (*hasBooked)(Server::Call&)) {
    Game::Until("the booking", [=] {
        bool isBooked = false;
        Game::Server().Visit([&](Server::Call& call) { isBooked = hasBooked(call); });
        return isBooked;
    });
}
