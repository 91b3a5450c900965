#pragma once

/// A chapter whose start got no answer. The server may have taken the energy, and the next load tells by what is left
/// of it: then the chapter's next start is free.
class UnansweredStart {
public:
    static void Keep(int level);  ///< before anything has been taken here
    static void Drop(int level);  ///< answered: nothing is owed for this chapter any more
    /// Once the energy has come from the server.
    static void Settle();
    static bool IsPaid(int level);
};
