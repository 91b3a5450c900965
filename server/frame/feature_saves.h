#pragma once

#include <google/protobuf/map.h>
#include <google/protobuf/message.h>

#include <map>
#include <memory>
#include <string>

namespace Server {

/// The protobuf messages in which features save their data about a player or the world. They are stored as bytes, so
/// that other code does not need the headers of these messages.
class FeatureSaves {
public:
    using Bytes = google::protobuf::Map<std::string, std::string>;

    explicit FeatureSaves(Bytes& stored) : stored(stored) {}

    /// Returns the saved message of the same type as `prototype`, or an empty one.
    google::protobuf::Message& Open(const google::protobuf::Message& prototype);
    /// Copies the messages that `Open` has returned into the save. Call this before the save is written to disk.
    void Store();

private:
    Bytes& stored;
    std::map<std::string, std::unique_ptr<google::protobuf::Message>> open;
};

}  // namespace Server
