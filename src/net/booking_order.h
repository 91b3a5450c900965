#pragma once

#include <cstdint>

/// The server books a reward when it gets the request, but the client hears of it with the reply. Where both keep a
/// list, whatever was reported in between stands behind that reward.
class BookingOrder {
public:
    using Number = std::int64_t;

    /// Of what is sent or reported now: a higher one than all before.
    static Number Next();
    /// Of the request whose reply is being handled. Without one it is 0: the game gives the reward by itself, and the
    /// server hears of it with what is sent next.
    static Number OfReward();

    /// While it lives, rewards belong to that request.
    class Answering {
    public:
        explicit Answering(Number request);
        ~Answering();
        Answering(const Answering&) = delete;
        Answering& operator=(const Answering&) = delete;

    private:
        Number outer;
    };
};
