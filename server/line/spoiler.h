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

/// Replaces values in the server's messages by nonsense, one field at a time. Fields and kinds of nonsense that were
/// seldom tried are preferred. What the server books and saves stays correct. The same seed and the same messages give
/// the same result.
class Spoiler {
public:
    /// Starts spoiling; seed 0 stops it. The changes already tried are remembered. In a large message, up to
    /// `mostFields` fields are spoiled.
    void Begin(unsigned seed, int mostFields = 1);
    bool IsOn() const { return isOn; }
    /// From now on, leaves statuses and similar fields unchanged, because they can end the connection. After a lost
    /// connection, timing decides what the server still receives, so the same seed would not always give the same run.
    void SpareLine() { sparesLine = true; }

    /// Returns the body of a reply or push, spoiled or unchanged.
    std::string Pass(int cmd, const std::string& body);
    /// Sometimes returns a wrong time for a new connection. The time is sent as plain text, not as a message.
    std::optional<std::string> WrongTime();

    /// Returns a line for each message that was spoiled since the last call.
    std::string TakeReport();

private:
    /// Returns a description of the change, or an empty text if the message was left alone.
    std::string SpoilOneField(google::protobuf::Message& message);
    void Note(const std::string& line);

    bool isOn = false, sparesLine = false;
    int mostFields = 1;
    std::mt19937 dice;
    std::map<std::string, int> tries;  ///< number of tries, by field and kind of nonsense
    std::vector<std::string> report;
};

}  // namespace Server
