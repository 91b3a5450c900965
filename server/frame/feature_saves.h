#pragma once

#include <google/protobuf/map.h>
#include <google/protobuf/message.h>

#include <map>
#include <memory>
#include <string>

namespace Server {

/// The features' own messages within a save. They are stored as bytes under the names of their types, so other code
/// does not need their headers.
class FeatureSaves {
public:
    using Bytes = google::protobuf::Map<std::string, std::string>;

    explicit FeatureSaves(Bytes& stored) : stored(stored) {}

    /// Returns the stored message of the prototype's type, which is parsed on first use. It is empty if nothing was
    /// stored.
    google::protobuf::Message& Open(const google::protobuf::Message& prototype);
    /// Writes the messages that `Open` has returned back into the save.
    void Store();

private:
    Bytes& stored;
    std::map<std::string, std::unique_ptr<google::protobuf::Message>> open;
};

}  // namespace Server
