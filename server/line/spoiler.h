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

/// Puts wrong values into the messages to the client, to test how it copes. The server's own data stays correct. Two
/// new spoilers with the same seed and the same messages give the same result.
class Spoiler {
public:
    /// Starts spoiling; seed 0 stops it. Large messages get up to `mostFields` wrong values.
    void Begin(unsigned seed, int mostFields = 1);
    bool IsOn() const { return isOn; }
    /// From now on, spoils no value that could end the connection, because a run with reconnects might not be
    /// repeatable with the same seed.
    void SpareLine() { sparesLine = true; }

    /// Returns the body of a reply or push, spoiled or unchanged.
    std::string Pass(int cmd, const std::string& body);
    /// Call this for each new connection. Returns a wrong time to tell the client, or nullopt if it gets the right one.
    std::optional<std::string> WrongTime();

    /// Returns a line for each spoiled message and each wrong time since the last call.
    std::string TakeReport();

private:
    /// Returns a description of the change, or an empty text if nothing was changed.
    std::string SpoilOneField(google::protobuf::Message& message);
    void Note(const std::string& line);

    bool isOn = false, sparesLine = false;
    int mostFields = 1;
    std::mt19937 dice;
    std::map<std::string, int> tries;  ///< how often each wrong value was tried, by field
    std::vector<std::string> report;
};

}  // namespace Server
