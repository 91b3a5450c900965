#pragma once

/// While an object of this class exists, frames run as usual but draw nothing. This speeds up tests that wait until
/// there is something to look at.
class UnseenFrames {
public:
    UnseenFrames() { ++living; }
    ~UnseenFrames() { --living; }
    UnseenFrames(const UnseenFrames&) = delete;
    UnseenFrames& operator=(const UnseenFrames&) = delete;

    static bool AreRunning() { return living > 0; }

private:
    static inline int living = 0;
};
