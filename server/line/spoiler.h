#pragma once

#include <map>
#include <optional>
#include <random>
#include <string>
#include <vector>

namespace google::protobuf {
class Message;
}

namespace Server {

/// Makes nonsense of what the server sends, one field at a time: rather a field, and in a way, that it has seldom
/// tried. What the server books and saves stays sound. The same seed and the same messages give the same nonsense.
class Spoiler {
public:
    /// Seed 0 ends it; what has been tried is remembered. A large message gets up to `mostFields` spoiled.
    void Begin(unsigned seed, int mostFields = 1);
    bool IsOn() const { return isOn; }
    /// From now on statuses and the like stay sound. When a reply ends the connection, threads decide what the server
    /// still hears, so only without them is a seed the same play each time.
    void SpareLine() { sparesLine = true; }

    /// The body of a reply or push, spoiled or not.
    std::string Pass(int cmd, const std::string& body);
    /// Now and then, what a new connection is told in place of the time, which is a text and no message.
    std::optional<std::string> WrongTime();

    /// A line for each message that was spoiled since the last call.
    std::string TakeReport();

private:
    /// Says what it has done; nothing when it has left the message alone.
    std::string SpoilOneField(google::protobuf::Message& message);
    void Note(const std::string& line);

    bool isOn = false, sparesLine = false;
    int mostFields = 1;
    std::mt19937 dice;
    std::map<std::string, int> tries;  ///< by field and way
    std::vector<std::string> report;
};

}  // namespace Server
